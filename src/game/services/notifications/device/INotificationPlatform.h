#pragma once
#include "game/services/notifications/schedulers/NotificationStorage.h"

namespace lumaro {

enum class NotificationPermissionState { Unknown, Undetermined, None, Authorized, Denied };
enum class NotificationRequestPermissionResult {
  NoAction,
  NeedToShowPlatformSettingsPrompt,
  NeedToRequestPermissionNow
};

struct PlatformNotificationConfig {
  bool initFirebase = true;                    // the platform starts the cloud push service with the next three values
  bool firebaseInitialisedExternally = false;  // the game has started that service, so a token can be requested
  bool autoPauseResume = true;                 // false: the owner calls Pause and Resume
  std::string fireBaseGcmSenderId{}, fireBaseApiKey{}, fireBaseAppId{};
};

// A notification that the player has opened.
struct NotificationAction {
  static NotificationAction Remote(Ptr<PlatformNotificationTemplate> pushed, std::string actionId) {
    return {.notification = std::move(pushed), .actionId = std::move(actionId), .isRemote = true};
  }
  static NotificationAction Local(const PlatformScheduledNotification& scheduled, std::string actionId) {
    return {scheduled.template_(), scheduled.scheduleTime(), std::move(actionId), scheduled.instanceId};
  }
  std::string ToString() const {
    return Concat("Remote: ", isRemote, ", Template: ", notification ? notification->id : "", ", Action: ", actionId);
  }

  Ptr<PlatformNotificationTemplate> notification;  // null if the database no longer contains the template
  DateTime scheduleTime{};                         // only for a local notification, like the instance id
  std::string actionId;
  int instanceId = 0;
  bool isRemote = false;
};

// The four texts of a question with two buttons.
struct NotificationPrompt {
  std::string title, message, accept, decline;
};

// The functions of the operating system that PlatformNotifications needs. When a task ends, all of its callbacks have
// been called.
class INotificationPlatform : public Object {
 public:
  using OnNotificationOpened = Callback<const NotificationAction&>;
  using OnExpired = Callback<const PlatformScheduledNotification&>;
  using OnPermission = Callback<const PlatformNotificationChannel&, NotificationPermissionState>;

  virtual void Init(Ref<NotificationStorage> notificationStorage, Ptr<NotificationConfig> database,
                    const PlatformNotificationConfig& settings) = 0;
  // Reports the notification that has opened the app, and then all stored ones whose time has passed.
  virtual Task<> OnResume(OnNotificationOpened onNotification, OnExpired onExpired) = 0;

  virtual Task<> CheckPermissions(OnPermission callback) = 0;  // called once for each channel of the database
  // Returns true if the player wants notifications.
  virtual Task<bool> ShowRegisterPrompt(NotificationPrompt prompt) = 0;
  virtual NotificationRequestPermissionResult RequestPermissionAction(
      const PlatformNotificationChannel& channel, bool hasRegisteredBefore) = 0;
  virtual Task<> Register() = 0;  // asks the system for permission
  virtual void ShowSystemSettings(const NotificationPrompt& prompt, const std::string& channelId) = 0;

  virtual void Schedule(const PlatformScheduledNotification& notification) = 0;
  virtual void ClearAll() = 0;  // waiting ones, and those that are shown
  virtual bool ShowsWhileGameIsClosed() const { return true; }
  virtual Task<> Warmup(Ptr<PlatformNotificationTemplate> notification) = 0;

  virtual Task<std::string> RequestToken() = 0;  // empty if no token has arrived
};

}  // namespace lumaro
