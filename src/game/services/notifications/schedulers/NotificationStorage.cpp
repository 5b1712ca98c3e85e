#include "game/services/notifications/schedulers/NotificationStorage.h"

#include "core/text/Base64.h"
#include "data/ProtoInput.h"
#include "data/ProtoOutput.h"

namespace lumaro {

List<common::notification::model::TextReplacement> ToRecords(const TextReplacements& replacements) {
  using common::notification::model::TextReplacement;
  List<TextReplacement> records;
  for (const auto& [key, value] : replacements) {
    auto record = New<TextReplacement>();
    record->key = key;
    record->stringValue = value;
    records.Add(record);
  }
  return records;
}

NotificationStorage::NotificationStorage(Ref<IPrefsStorage> prefs, Ref<IClock> deviceClock, DrovikRoot& root)
    : prefs(std::move(prefs)), deviceClock(std::move(deviceClock)), root(root), store(New<Store>()) {}

void NotificationStorage::Load() {
  store = New<Store>();
  try {
    store = FromBytes<Store>(FromBase64(prefs->GetString(NOTIFICATION_STORAGE_PREF, "")), root);
  } catch (const Error& failure) {
    Logger::WarnCh(kNotificationsChannel, "Failed to load notifications", failure.what());
  }
  store->set_lastSessionDate(Now());
  if (store->installDateMsecs == 0) {
    store->set_installDate(Now());
    Save();  // otherwise a crash in the first session would change the install date
  }
  LogCounts("notifications storage initialised. Scheduled");
}

void NotificationStorage::Save() {
  prefs->SetString(NOTIFICATION_STORAGE_PREF, ToBase64(ToBytes(*store)));
  prefs->Save();
  LogCounts("notifications storage saved. Scheduled");
}

void NotificationStorage::HardReset() {
  prefs->DeleteKey(NOTIFICATION_STORAGE_PREF);
  Load();
}

void NotificationStorage::LogCounts(const char* what) const {
  Logger::InfoCh(kNotificationsChannel, what, store->scheduled.size(), "Tracking metrics on", store->tracking.size());
}

PlatformScheduledNotification* NotificationStorage::AddWithReplacements(
    PlatformNotificationTemplate* notification, DateTime scheduleTime, const TextReplacements& replacements) {
  if (!notification) return nullptr;
  auto scheduled = New<PlatformScheduledNotification>(root);
  scheduled->instanceId = ++store->idCounter;
  scheduled->set_template(notification);
  scheduled->set_scheduleTime(scheduleTime);
  scheduled->replacements = ToRecords(replacements);
  Logger::InfoCh(kNotificationsChannel, "Tracking", scheduled->instanceId, notification->id, "Fires in",
                 (scheduleTime - Now()).ToString());
  store->scheduled.Add(scheduled);
  return scheduled.get();
}

void NotificationStorage::Delete(const PlatformScheduledNotification& notification) {
  Logger::InfoCh(kNotificationsChannel, "Deleting", notification.instanceId);
  store->scheduled.Remove(notification);
}

void NotificationStorage::DeleteAll() {
  Logger::InfoCh(kNotificationsChannel, "Deleting storage");
  store->scheduled.Clear();
}

// Compares ids and not rows, because the database is loaded again at each session's start.
NotificationStorage::Stats& NotificationStorage::GetOrCreateStats(const PlatformNotificationTemplate& notification) {
  for (Stats& stats : store->tracking)
    if (stats.notification_id == notification.id) return stats;
  auto created = New<Stats>(root);
  created->notification_id = notification.id;
  store->tracking.Add(created);
  return *created;
}

}  // namespace lumaro
