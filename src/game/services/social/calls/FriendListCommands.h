#pragma once
#include "game/services/comms/SignalCommsCommand.h"
#include "game/services/login/social/BaseNoxSocial.h"
#include "game/services/login/social/NoxSocialUser.h"
#include "game/services/social/SocialEvents.h"
#include "model/vantor.commands.h"

namespace lumaro {

class SocialPlayers;
struct ShowPopupWithButtonsEvent;

struct LoadAllSocialFriendsCommsEvent {
  core::Callback<> Callback;
};

// Any number of screens may ask for the friends at once: those who are content with any list wait for the call that is
// on its way, and all hear back in the order in which they asked.
class LoadAllSocialFriends_Command final : public SignalCommand<LoadAllSocialFriendsEvent> {
 public:
  void Execute(const LoadAllSocialFriendsEvent& event) override;

 private:
  void AnswerAll();
  void Answer(const LoadAllSocialFriendsEvent& event);

  Inject<SocialPlayers> players;
  Inject<Signal<LoadAllSocialFriendsCommsEvent>> loadAllFriendsComms;
  Inject<Signal<RequestSocialPlayerLoadEvent>> loadSocialPlayerDispatcher;

  std::vector<LoadAllSocialFriendsEvent> requestsInProgress;
};

// Who is a friend, and who has asked whom. Players whom the answer does not name stay what they were.
class LoadAllSocialFriends_CommsCommand final
    : public SignalCommsCommand<LoadAllSocialFriendsCommsEvent, commands::Friends_Req, commands::Friends_Resp> {
 public:
  void Execute(const LoadAllSocialFriendsCommsEvent& event) override;

 private:
  commands::RpcType GetRpcType() const override { return commands::RpcType::Friends; }
  void PopulateMocked(const commands::Friends_Req&, commands::Friends_Resp& resp) override;
  void HandleResponse(const commands::Friends_Resp& resp) override;
  Task<> LoadFriendsOfSignIn();
  void AnswerWhenFinished();
  SocialPlayer* Mark(const std::string& clide, SocialPlayerConnection connection);  // none: it is the player
  void MarkGameFriends(const std::vector<std::string>& clides, SocialPlayerConnection connection);
  void ShowErrorMessage(std::uint32_t errorCode);

  Inject<SocialPlayers> players;
  Inject<BaseNoxSocial<NoxSocialUser>> noxSocial{optional};  // an outside sign-in that knows the player's friends
  Inject<ICoroutineRunner> runner;
  Inject<config::GameConfig> gameConfig;
  Inject<Signal<ShowPopupWithButtonsEvent>> popupSignal;

  Callback<> onLoaded;
  bool finishedResponse = false, finishedLoad = false;
};

// The two that change a connection do so at once, and do not take it back: the next list or push puts it right.
class AddFriend_Command final
    : public SignalCommsCommand<AddFriendEvent, commands::AddFriend_Req, commands::AddFriend_Resp> {
 public:
  void Execute(const AddFriendEvent& event) override;

 private:
  commands::RpcType GetRpcType() const override { return commands::RpcType::AddFriend; }
  void PopulateMocked(const commands::AddFriend_Req&, commands::AddFriend_Resp& resp) override;
  void HandleResponse(const commands::AddFriend_Resp& resp) override;

  Inject<Signal<SocialConnectionListChanged>> friendListChangedDispatcher;

  Ref<SocialPlayer> player;
};

class RemoveFriend_Command final
    : public SignalCommsCommand<RemoveFriendEvent, commands::RemoveFriend_Req, commands::RemoveFriend_Resp> {
 public:
  void Execute(const RemoveFriendEvent& event) override;

 private:
  commands::RpcType GetRpcType() const override { return commands::RpcType::RemoveFriend; }
  void PopulateMocked(const commands::RemoveFriend_Req&, commands::RemoveFriend_Resp&) override {}

  Inject<Signal<SocialConnectionListChanged>> friendListChangedDispatcher;
};

}  // namespace lumaro
