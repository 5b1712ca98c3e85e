#include "game/services/social/feed/UserSocialNotificationsManager.h"

#include "game/services/notifications/GameNotificationService.h"
#include "game/services/social/feed/FriendNotificationHandles.h"
#include "logic/platform/VexorPlayerData.h"
#include "net/IOnlineStatus.h"

namespace lumaro {

void UserSocialNotificationsManager::OnInjected() {
  if (onlineStatus->IsMocked()) return;
  using namespace vantor::notifications;
  const std::string id = "playerfriends_" + playerData->Clide();
  const Ref<NotificationTopic> topic =
      notificationService->AddTopic(id, TimeSpan::FromDays(30), /*maxHistorySize=*/100);
  notificationService->RegisterHandler<UpdateFriendState_Notification, UpdateFriendState_NotificationHandle>(*topic);
  notificationService->RegisterHandler<Nudge_Notification, Nudge_NotificationHandle>(*topic);
  notificationService->RegisterHandler<Share_Notification, Share_NotificationHandle>(*topic);
}

}  // namespace lumaro
