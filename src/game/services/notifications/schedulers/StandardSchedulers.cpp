#include "game/services/notifications/schedulers/StandardSchedulers.h"

namespace lumaro {

void RetentionScheduler::Schedule(const common::notification::config::RetentionSchedule& schedule,
                                  NotificationStorage& storage) {
  const double fraction = rnd.GetFloat();
  const TimeSpan jitter = TimeSpan::FromSeconds(notificationConfig->jitter().TotalSeconds() * fraction);
  // A day has 24 hours here, so a change of daylight-saving time moves the local hour.
  const DateTime day =
      localTimeZone.StartOfLocalDay(storage.InstallDate()) + TimeSpan::FromDays(schedule.fireDaysAfterInstall);
  const DateTime time = day + schedule.localOffset() + jitter;
  if (!IsSessionActiveOnDate(storage, time)) storage.Add(contentSelector->Pick(storage, schedule), time);
}

void PeriodicScheduler::Schedule(const common::notification::config::PeriodicSchedule& schedule,
                                 NotificationStorage& storage) {
  storage.Add(contentSelector->Pick(storage, schedule), storage.Now() + schedule.FireAfter());
}

void AdhocScheduler::Schedule(Ptr<PlatformNotificationTemplate> notification, DateTime time) {
  notifications.push_back({std::move(notification), time});
}

void AdhocScheduler::Schedule(NotificationStorage& storage) {
  const DateTime now = storage.Now();
  std::erase_if(notifications, [now](const AdhocNotification& entry) { return entry.time <= now; });
  for (auto entry = notifications.rbegin(); entry != notifications.rend(); ++entry)
    storage.Add(entry->notification.get(), entry->time);
}

}  // namespace lumaro
