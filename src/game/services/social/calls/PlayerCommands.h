#pragma once
#include "game/services/comms/SignalCommsCommand.h"
#include "game/services/social/SocialEvents.h"
#include "logic/profile/PlayerNaming.h"
#include "model/vantor.commands/friends.h"
#include "model/vantor.commands/profile.h"
#include "model/vantor.commands/session.h"

namespace lumaro::logic {
class VexorLegacyClient;
struct BasicProfileInfoChangedEvent;
}  // namespace lumaro::logic

namespace lumaro {

class SocialPlayers;
class VexorToRpcExecuter;

// Loads the names and looks of players by their ids.
class LoadSocialFriendsData_Command final
    : public SignalCommsCommand<LoadSocialFriendsDataEvent, commands::FriendViews_Req, commands::FriendViews_Resp> {
 public:
  void Execute(const LoadSocialFriendsDataEvent& event) override;

 private:
  commands::RpcType GetRpcType() const override { return commands::RpcType::FriendViews; }
  void PopulateMocked(const commands::FriendViews_Req& req, commands::FriendViews_Resp& resp) override;
  void HandleResponse(const commands::FriendViews_Resp& resp) override;

  Inject<SocialPlayers> players;
  Inject<Signal<InvalidProfileFoundEvent>> invalidProfileFoundDispatcher;
};

class SearchPlayersByName_Command final
    : public SignalCommsCommand<SearchPlayersByNameEvent, commands::SearchPlayersByName_Req,
                                commands::SearchPlayersByName_Resp> {
 public:
  void Execute(const SearchPlayersByNameEvent& event) override;

 private:
  commands::RpcType GetRpcType() const override { return commands::RpcType::SearchPlayersByName; }
  void PopulateMocked(const commands::SearchPlayersByName_Req& req, commands::SearchPlayersByName_Resp& resp) override;
  void HandleResponse(const commands::SearchPlayersByName_Resp& resp) override;

  Inject<SocialPlayers> players;
  Inject<Signal<SearchPlayersByNameResultsEvent>> searchResult;

  SearchPlayersByNameEvent searchEvent;
};

// Requests the number for a new name from the server.
class NameChangedPostProcess_Command final
    : public SignalCommsCommand<logic::NameChangedEvent, commands::GetNameUid_Req, commands::GetNameUid_Resp> {
 public:
  void Execute(const logic::NameChangedEvent&) override { coroutine->StartCoroutine(AskAfterTheCommand()); }

 private:
  commands::RpcType GetRpcType() const override { return commands::RpcType::GetNameUid; }
  bool RequiresWriteAccessGameService() const override { return true; }
  void PopulateMocked(const commands::GetNameUid_Req&, commands::GetNameUid_Resp& resp) override { resp.nameUid = 123; }
  void HandleResponse(const commands::GetNameUid_Resp& resp) override;
  Task<> AskAfterTheCommand();

  Inject<ICoroutineRunner> coroutine;
  Inject<model::MyProfileTO> profile;
  Inject<logic::VexorLegacyClient> vexorClient;
  Inject<VexorToRpcExecuter> executer{optional};  // null without a server
  Inject<Signal<logic::BasicProfileInfoChangedEvent>> basicProfileChanged;
};

}  // namespace lumaro
