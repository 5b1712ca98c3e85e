#pragma once
#include "game/services/notifications/device/INotificationPlatform.h"

namespace lumaro {

// The common part of all platforms. It initialises them, and separates opened notifications from expired ones.
class BaseNotificationPlatform : public INotificationPlatform {
 public:
  void Init(Ref<NotificationStorage> notificationStorage, Ptr<NotificationConfig> database,
            const PlatformNotificationConfig& settings) override;
  Task<> OnResume(OnNotificationOpened onNotification, OnExpired onExpired) override;
  Task<> Warmup(Ptr<PlatformNotificationTemplate> notification) override;
  void ClearAll() final { CancelAll(); }

  virtual void Cancel(const PlatformScheduledNotification& notification) = 0;
  virtual void CancelAll() = 0;
  virtual std::optional<NotificationAction> CheckLaunch() = 0;  // returns each launch once

 protected:
  Ref<NotificationStorage> storage;
  Ptr<NotificationConfig> notificationConfig;
  PlatformNotificationConfig platformConfig;
};

// For a platform without notifications. It grants every permission and shows nothing.
class NoOpNotificationPlatform final : public BaseNotificationPlatform {
 public:
  NotificationPermissionState PermissionState = NotificationPermissionState::Authorized;

  Task<> OnResume(OnNotificationOpened, OnExpired) override;
  Task<> CheckPermissions(OnPermission callback) override;
  Task<bool> ShowRegisterPrompt(NotificationPrompt) override;
  NotificationRequestPermissionResult RequestPermissionAction(const PlatformNotificationChannel&, bool) override {
    return NotificationRequestPermissionResult::NoAction;
  }
  Task<> Register() override;
  void ShowSystemSettings(const NotificationPrompt&, const std::string&) override {}
  void Schedule(const PlatformScheduledNotification&) override {}
  Task<std::string> RequestToken() override;
  void Cancel(const PlatformScheduledNotification& notification) override { storage->Delete(notification); }
  void CancelAll() override { storage->DeleteAll(); }
  std::optional<NotificationAction> CheckLaunch() override { return {}; }
};

}  // namespace lumaro
