#pragma once

namespace lumaro::logic {
class VexorPlayerData;
}

namespace lumaro {

class GameNotificationService;
class IOnlineStatus;

// Receives the notifications about the player's friends, with the history of the last month. Without a server there are
// none.
class UserSocialNotificationsManager final : public Object {
 public:
  void OnInjected() override;

 private:
  Inject<GameNotificationService> notificationService;
  Inject<IOnlineStatus> onlineStatus;
  Inject<logic::VexorPlayerData> playerData;
};

}  // namespace lumaro
