#pragma once
#include "game/services/notifications/device/BaseNotificationPlatform.h"

namespace lumaro {

// Uses the platform's NotificationPlugin. No wait for the plug-in takes longer than 30 seconds.
class AndroidNotificationPlatform final : public BaseNotificationPlatform {
 public:
  void Init(Ref<NotificationStorage> notificationStorage, Ptr<NotificationConfig> database,
            const PlatformNotificationConfig& settings) override;

  Task<> CheckPermissions(OnPermission callback) override;
  // Shows nothing, because the system asks the player itself.
  Task<bool> ShowRegisterPrompt(NotificationPrompt prompt) override;
  NotificationRequestPermissionResult RequestPermissionAction(
      const PlatformNotificationChannel& channel, bool hasRegisteredBefore) override;
  Task<> Register() override;  // ends when the player has answered
  void ShowSystemSettings(const NotificationPrompt& prompt, const std::string& channelId) override;

  void Schedule(const PlatformScheduledNotification& notification) override;
  void Cancel(const PlatformScheduledNotification& notification) override;
  void CancelAll() override;
  bool ShowsWhileGameIsClosed() const override;
  std::optional<NotificationAction> CheckLaunch() override;

  Task<std::string> RequestToken() override;
  void OnReceivedToken(const std::string& token) { receivedToken = token; }

 private:
  std::optional<NotificationAction> RemoteLaunch(const std::string& templateId) const;
  std::optional<NotificationAction> LocalLaunch(int instanceId, const std::string& actionId) const;

  std::string receivedToken;
};

}  // namespace lumaro
