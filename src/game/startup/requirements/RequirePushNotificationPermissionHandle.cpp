#include "game/startup/requirements/RequirePushNotificationPermissionHandle.h"

#include "engine/app/PlatformServices.h"
#include "game/services/notifications/device/AskPushNotificationHandling.h"
#include "game/services/notifications/device/LumaroNotificationsService.h"

namespace lumaro {

bool RequirePushNotificationPermissionHandle::IsMet(const config::RequirePushNotificationPermission& item) {
  auto fail = [](const char* reason, const auto&... details) {
    Logger::InfoCh(
        kNotificationsChannel, Concat("RequirePushNotificationPermissionHandle failed because ", reason), details...);
    return false;
  };
  // A desktop without a notification service cannot show any, whatever the player answers. With one, they are allowed.
  if (item.shouldNeedPermission && PlatformServices::Current().device == DeviceKind::Desktop)
    return fail("a desktop has no permission to give");
  const DateTime lastRequested = askPushNotificationHandling->GetPromptedTime();
  if (item.minTimeSinceLastPromptMsecs > 0 &&
      gameClock->DeviceClock().Now() < lastRequested + item.minTimeSinceLastPrompt())
    return fail(
        "minTimeSinceLastPromptMsecs:", item.minTimeSinceLastPromptMsecs, " lastRequested:", lastRequested.ToString());
  const int count = askPushNotificationHandling->GetPromptedCount();
  if (item.maxDevicePromptCount > 0 && count >= item.maxDevicePromptCount)
    return fail("we have asked on this device :", count, " times where max is :", item.maxDevicePromptCount);
  const bool isEnabled = notificationsService->IsDefaultChannelEnabled();
  if (isEnabled == item.shouldNeedPermission)
    return fail("requirement.shouldNeedPermission:", item.shouldNeedPermission, " notificationEnabled:", isEnabled);
  return true;
}

}  // namespace lumaro
