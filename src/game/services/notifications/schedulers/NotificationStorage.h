#pragma once
#include "core/storage/PrefsStorage.h"
#include "core/time/Clock.h"
#include "game/services/notifications/NotificationRecords.h"

namespace lumaro {

// The values for the parameters of a notification's texts: {"box", "Song box"} replaces "[box]".
using TextReplacements = std::vector<std::pair<std::string, std::string>>;
List<common::notification::model::TextReplacement> ToRecords(const TextReplacements& replacements);

// Stores the local notifications on the device: the scheduled ones, the dates of the installation and of the last
// session, and how often each template was seen. All times are in the device's time.
// Instance ids continue to increase over sessions. Only Load and Save use the preferences.
class NotificationStorage final : public Object {
 public:
  using Stats = common::notification::model::PlatformNotificationTracking;
  static constexpr const char* NOTIFICATION_STORAGE_PREF = "LocalNotifications.storage";

  // `root` contains the templates of stored notifications.
  NotificationStorage(Ref<IPrefsStorage> prefs, Ref<IClock> deviceClock, DrovikRoot& root);

  void Load();  // starts a session; if the stored data is damaged, starts with an empty storage
  void Save();
  void HardReset();

  // Without a template, it adds nothing and returns null.
  PlatformScheduledNotification* AddWithReplacements(
      PlatformNotificationTemplate* notification, DateTime scheduleTime, const TextReplacements& replacements);
  PlatformScheduledNotification* Add(PlatformNotificationTemplate* notification, DateTime scheduleTime) {
    return AddWithReplacements(notification, scheduleTime, {});
  }
  void Delete(const PlatformScheduledNotification& notification);
  void DeleteAll();

  const List<PlatformScheduledNotification>& Scheduled() const { return store->scheduled; }
  DateTime InstallDate() const { return store->installDate(); }
  DateTime LastSessionDate() const { return store->lastSessionDate(); }
  DateTime Now() const { return deviceClock->Now(); }
  Stats& GetOrCreateStats(const PlatformNotificationTemplate& notification);

 private:
  using Store = common::notification::model::PlatformNotificationStore;
  void LogCounts(const char* what) const;

  const Ref<IPrefsStorage> prefs;
  const Ref<IClock> deviceClock;
  DrovikRoot& root;  // lives as long as the process
  Ptr<Store> store;
};

}  // namespace lumaro
