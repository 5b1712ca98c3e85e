#pragma once

namespace engine {

// The notifications of the operating system: the permission, notifications with a delay, and the push token.
// Call it on the main thread. Its callbacks also come there.
struct NotificationPlugin {
  enum class Importance { None, Min, Low, Default, High, Max };

  // A group of notifications that the player can switch off in the system's settings.
  struct Channel {
    std::string id, title, sound;
    bool vibration = false, light = false;
  };
  struct ChannelDetails {
    std::string description;
    Importance importance = Importance::Default;
    int lightColor = 0;                          // 0xRRGGBB
    std::vector<std::int64_t> vibrationPattern;  // ms
  };
  struct Action {  // a button
    std::string id, title, icon;
  };
  struct Notification {
    std::string view;
    int instanceId = 0;  // above 0
    std::string templateId;
    std::int64_t delayMs = 0;
    std::string title, body, ticker;  // plain text
    std::string bigIcon, icon, bigPicture, customImage;
    Channel channel;
    std::vector<Action> actions;
  };
  // A notification that the player tapped.
  struct Launch {
    int LaunchInstanceId = 0;
    bool LaunchWasRemote = false;
    std::string LaunchNotifId;  // the template's id; only for push notifications
    std::string LaunchActionId;
  };
  struct SettingsPrompt {
    std::string title, promptMessage, showButtonLabel, laterButtonLabel;
  };

  virtual ~NotificationPlugin() = default;
  virtual bool IsAvailable() = 0;  // false if this platform has no notifications
  virtual void Init(const std::string& apiKey, const std::string& appId, const std::string& senderId) = 0;

  virtual bool RequiresExplicitPermission() = 0;  // whether the system asks the player while the app runs
  virtual bool AreNotificationsEnabled(const Channel& channel) = 0;
  virtual void RequestNotificationPermission(Callback<> answered) = 0;
  virtual void ShowSystemSettings(const std::string& channelId, const SettingsPrompt& prompt) = 0;
  virtual void CreateChannel(const Channel& channel, const ChannelDetails& details) = 0;

  virtual void SetNotification(const Notification& notification) = 0;
  virtual void CancelPendingNotification(const std::string& view, int instanceId) = 0;
  virtual void ClearShowingNotifications() = 0;
  virtual std::optional<Launch> TakeLaunch() = 0;  // returns each launch once

  virtual void RequestDeviceToken(Callback<std::string> received) = 0;  // the callback may never come
};

}  // namespace engine
