#include "game/services/notifications/device/BaseNotificationPlatform.h"

namespace lumaro {

void BaseNotificationPlatform::Init(Ref<NotificationStorage> notificationStorage, Ptr<NotificationConfig> database,
                                    const PlatformNotificationConfig& settings) {
  storage = std::move(notificationStorage);
  notificationConfig = std::move(database);
  platformConfig = settings;
}

// Waits before the first report, because a pause between the reports would replace the stored notifications.
Task<> BaseNotificationPlatform::OnResume(OnNotificationOpened onNotification, OnExpired onExpired) {
  co_await NextFrame();
  const std::optional<NotificationAction> launched = CheckLaunch();
  if (launched) onNotification(*launched);
  const List<PlatformScheduledNotification> scheduled = storage->Scheduled();
  for (std::size_t i = scheduled.size(); i-- > 0;) {
    const bool wasOpened = launched && launched->instanceId == scheduled[i].instanceId;
    if (!wasOpened && scheduled[i].scheduleTime() < storage->Now()) onExpired(scheduled[i]);
  }
}

Task<> BaseNotificationPlatform::Warmup(Ptr<PlatformNotificationTemplate>) { co_await NextFrame(); }

Task<> NoOpNotificationPlatform::OnResume(OnNotificationOpened, OnExpired) { co_await NextFrame(); }

Task<> NoOpNotificationPlatform::CheckPermissions(OnPermission callback) {
  for (const PlatformNotificationChannel& channel : notificationConfig->Channels) callback(channel, PermissionState);
  co_await NextFrame();
}

Task<bool> NoOpNotificationPlatform::ShowRegisterPrompt(NotificationPrompt) {
  co_await NextFrame();
  co_return true;
}

Task<> NoOpNotificationPlatform::Register() { co_await NextFrame(); }

Task<std::string> NoOpNotificationPlatform::RequestToken() {
  co_await NextFrame();
  co_return "";
}

}  // namespace lumaro
