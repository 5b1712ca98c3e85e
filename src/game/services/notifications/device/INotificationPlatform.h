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
  bool initFirebase = true;                    // the back end starts the cloud push service with the three values below
  bool firebaseInitialisedExternally = false;  // the game has started it; a token may be requested
  bool autoPauseResume = true;                 // false: the owner calls Pause and Resume
  std::string fireBaseGcmSenderId{}, fireBaseApiKey{}, fireBaseAppId{};
};

// A notification that the player opened.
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

  Ptr<PlatformNotificationTemplate> notification;  // none: the template has left the database
  DateTime scheduleTime{};                         // only for a local one, as the instance id
  std::string actionId;
  int instanceId = 0;
  bool isRemote = false;
};

// The four texts of a question with two buttons.
struct NotificationPrompt {
  std::string title, message, accept, decline;
};

// A back end: all that PlatformNotifications asks of the operating system. A task has called its callbacks when it
// ends.
class INotificationPlatform : public Object {
 public:
  using OnOpened = Callback<const NotificationAction&>;
  using OnExpired = Callback<const PlatformScheduledNotification&>;
  using OnPermission = Callback<const PlatformNotificationChannel&, NotificationPermissionState>;

  virtual void Init(Ref<NotificationStorage> notificationStorage, Ptr<NotificationConfig> database,
                    const PlatformNotificationConfig& settings) = 0;
  // Reports the notification that opened the app, then each other stored one whose time has passed.
  virtual Task<> OnResume(OnOpened onNotification, OnExpired onExpired) = 0;

  virtual Task<> CheckPermissions(OnPermission callback) = 0;            // once for each channel of the database
  virtual Task<bool> ShowRegisterPrompt(NotificationPrompt prompt) = 0;  // true: the player wants notifications
  virtual NotificationRequestPermissionResult RequestPermissionAction(
      const PlatformNotificationChannel& channel, bool hasRegisteredBefore) = 0;
  virtual Task<> Register() = 0;  // asks the system for permission
  virtual void ShowSystemSettings(const NotificationPrompt& prompt, const std::string& channelId) = 0;

  virtual void Schedule(const PlatformScheduledNotification& notification) = 0;
  virtual void ClearAll() = 0;  // pending and shown ones
  virtual Task<> Warmup(Ptr<PlatformNotificationTemplate> notification) = 0;

  virtual Task<std::string> RequestToken() = 0;  // empty: none has arrived
};

}  // namespace lumaro
