#pragma once
#include "core/math/Color.h"
#include "engine/app/NotificationPlugin.h"
#include "game/services/notifications/device/INotificationPlatform.h"

namespace lumaro {

// A button on a notification.
struct PlatformNotificationAction {
  std::string id, title, icon;
  bool foreground = false;  // not passed to the plug-in
};

// Passes the game's notification records to the platform's NotificationPlugin, which accepts only plain values.
struct AndroidNotificationPlugin {
  using Importance = NotificationPlugin::Importance;
  static constexpr const char* fullClassName = "com.kestrungames.notifications.EngineNotificationManager";

  static void Init(const std::string& fireBaseApiKey, const std::string& fireBaseAppId,
                   const std::string& firebaseGcmSenderId);

  static bool AndroidVersionRequiresExplicitNotificationPermission();
  static bool AreNotificationsEnabled(const PlatformNotificationChannel& channel);
  static void RequestNotificationPermission(Callback<> answered);
  static void ShowSystemSettings(const NotificationPrompt& prompt, const std::string& channelId);
  static void CreateChannel(const std::string& identifier, const std::string& name, const std::string& description,
                            Color lightColor, bool enableLights, const std::string& soundName, Importance importance,
                            bool vibrate, std::vector<std::int64_t> vibrationPattern);

  // The notification's template must have a channel. `now` is the device's time.
  static void SendNotification(const PlatformScheduledNotification& notification, DateTime now);
  static void CancelNotification(const std::string& view, int id);
  static void ClearNotifications();
  static std::optional<NotificationPlugin::Launch> TakeLaunch();

  static void RequestDeviceToken(Callback<std::string> received);

  static std::vector<NotificationPlugin::Action> PopulateActions(
      const std::vector<PlatformNotificationAction>& actions);
  static int ToInt(Color color);  // 0xRRGGBB
};

}  // namespace lumaro
