#pragma once
#include "game/services/notifications/NotificationRecords.h"

namespace lumaro {

class NotificationService;

// The player's setting for each notification channel, and the language for push notifications. The device stores them
// for each server environment, and sends them to the server when the game is online.
class NotificationPrefs final : public Object {
 public:
  static constexpr const char* PREFS_KEY = "platformnotification.prefs";

  // Without a service, they stay on the device.
  NotificationPrefs(Ptr<NotificationConfig> database, Weak<NotificationService> notificationService);

  void LoadPrefs();  // afterwards, each channel of the database has exactly one preference
  void SavePrefs();
  void OnOnline();

  bool IsManuallyDisabled(const PlatformNotificationChannel& channel) const;
  void SetManuallyDisable(const PlatformNotificationChannel& channel, bool disabled);

 private:
  using ChannelPref = common::notification::config::PlatformNotificationChannelPref;
  ChannelPref* FindPref(const std::string& channelId) const;  // the first one with this id
  ChannelPref& GetOrCreatePref(const PlatformNotificationChannel& channel);

  const Ptr<NotificationConfig> notificationConfig;
  const Weak<NotificationService> service;
  Ptr<common::notification::model::PlatformNotificationPref> prefs;
  bool shouldSavePrefs = false;  // the last change was not sent to the server yet
};

}  // namespace lumaro
