#pragma once
#include "game/services/notifications/NotificationRecords.h"

namespace lumaro {

class NotificationService;

// The player's own switch for each channel, and the language of their pushes. Kept on the device for each server
// environment, and sent to the server as soon as the game is online.
class NotificationPrefs final : public Object {
 public:
  static constexpr const char* PREFS_KEY = "platformnotification.prefs";

  // Without a service they stay on the device.
  NotificationPrefs(Ptr<NotificationConfig> database, Weak<NotificationService> notificationService);

  void LoadPrefs();  // afterwards there is exactly one preference for each channel of the database
  void SavePrefs();
  void OnOnline();

  bool IsManuallyDisabled(const PlatformNotificationChannel& channel) const;
  void SetManuallyDisable(const PlatformNotificationChannel& channel, bool disabled);

 private:
  using ChannelPref = common::notification::config::PlatformNotificationChannelPref;
  ChannelPref* FindPref(const std::string& channelId) const;  // the first
  ChannelPref& GetOrCreatePref(const PlatformNotificationChannel& channel);

  const Ptr<NotificationConfig> notificationConfig;
  const Weak<NotificationService> service;
  Ptr<common::notification::model::PlatformNotificationPref> prefs;
  bool shouldSavePrefs = false;  // the server has not been sent the last change
};

}  // namespace lumaro
