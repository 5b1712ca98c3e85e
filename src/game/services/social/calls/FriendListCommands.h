#pragma once
#include "game/services/comms/SignalCommsCommand.h"
#include "game/services/login/social/BaseNoxSocial.h"
#include "game/services/login/social/NoxSocialUser.h"
#include "game/services/social/SocialEvents.h"
#include "model/vantor.commands/friends.h"
#include "model/vantor.commands/session.h"

namespace lumaro {

class InventedFriends;
class SocialPlayers;
class SocialResponseErrorHandling;

struct LoadAllSocialFriendsCommsEvent {
  bool OnlyIfRequired = false;  // true: any list that was loaded in this session is good enough
  core::Callback<> Callback;
};

// Handles several requests for the friends at once. A request that accepts any list waits for the running call. All of
// them are answered in their order.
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

// Sets which players are friends, and which have sent a request. Players who are not in the answer do not change.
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
  SocialPlayer* Mark(const std::string& clide, SocialPlayerConnection connection);  // null for the local player
  void MarkGameFriends(const std::vector<std::string>& clides, SocialPlayerConnection connection);

  Inject<SocialPlayers> players;
  Inject<InventedFriends> inventedFriends;
  Inject<BaseNoxSocial<NoxSocialUser>> noxSocial{optional};  // an external sign-in, which may know the player's friends
  Inject<ICoroutineRunner> runner;
  Inject<SocialResponseErrorHandling> responseErrorHandling;

  Callback<> onLoaded;
  bool finishedResponse = true, finishedLoad = true;  // false while the list is loading
};

// These two commands change the connection at once, and do not undo this after an error. The next list or push message
// corrects it.
class AddFriend_Command final
    : public SignalCommsCommand<AddFriendEvent, commands::AddFriend_Req, commands::AddFriend_Resp> {
 public:
  void Execute(const AddFriendEvent& event) override;

 private:
  commands::RpcType GetRpcType() const override { return commands::RpcType::AddFriend; }
  void PopulateMocked(const commands::AddFriend_Req&, commands::AddFriend_Resp& resp) override;
  void HandleResponse(const commands::AddFriend_Resp& resp) override;

  Inject<InventedFriends> inventedFriends;
  Inject<Signal<SocialConnectionListChanged>> friendListChangedDispatcher;

  Ref<SocialPlayer> player;
};

class RemoveFriend_Command final
    : public SignalCommsCommand<RemoveFriendEvent, commands::RemoveFriend_Req, commands::RemoveFriend_Resp> {
 public:
  void Execute(const RemoveFriendEvent& event) override;

 private:
  commands::RpcType GetRpcType() const override { return commands::RpcType::RemoveFriend; }
  void PopulateMocked(const commands::RemoveFriend_Req& req, commands::RemoveFriend_Resp&) override;

  Inject<InventedFriends> inventedFriends;
  Inject<Signal<SocialConnectionListChanged>> friendListChangedDispatcher;
};

}  // namespace lumaro
