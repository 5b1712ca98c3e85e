#include "game/startup/actions/AskPushNotificationsActionRunner.h"

#include "game/config/AppConfig.h"
#include "game/services/notifications/NotificationRecords.h"
#include "game/services/notifications/device/AskPushNotificationHandling.h"

namespace lumaro {

Task<> AskPushNotificationsActionRunner::RunAction(Ptr<Action> action, Ref<ActionRequest>) {
  Logger::InfoCh(kNotificationsChannel, "Asking for PlatformNotifications permission");
  if (AppConfig::AppStartup() == AppConfig::AppStartupType::AutoPlay) co_await NextFrame();
  else co_await askPushNotificationHandling->AskPermission(action->showNativeDialog);
}

}  // namespace lumaro
