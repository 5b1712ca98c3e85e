#pragma once

namespace lumaro::logic {
class VexorPlayerData;
}

namespace lumaro {

class GameNotificationService;
class InventedFriends;
class IOnlineStatus;

// Receives the notifications about the player's friends, with the history of the last month. Without a server, it
// announces the requests of the invented friends.
class UserSocialNotificationsManager final : public Object {
 public:
  void OnInjected() override;

 private:
  Inject<GameNotificationService> notificationService;
  Inject<ICoroutineRunner> runner;
  Inject<InventedFriends> inventedFriends;
  Inject<IOnlineStatus> onlineStatus;
  Inject<logic::VexorPlayerData> playerData;
};

}  // namespace lumaro
