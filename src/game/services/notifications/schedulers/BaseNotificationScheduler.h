#pragma once
#include "core/time/LocalTimeZone.h"
#include "game/services/notifications/schedulers/LocalNotificationSchedulers.h"
#include "game/services/notifications/schedulers/PlatformNotificationSelector.h"

namespace lumaro {

// Base class for schedulers of one kind of schedule, T. It processes the enabled schedules of the notification database
// in their order. A subclass that must choose between them overrides Schedule(storage).
template <class T>
class BaseNotificationScheduler : public ILocalNotificationScheduler {
 public:
  BaseNotificationScheduler(Ref<PlatformNotificationSelector> selector, Ptr<NotificationConfig> database)
      : contentSelector(std::move(selector)), notificationConfig(std::move(database)) {}

  void Schedule(NotificationStorage& storage) override {
    for (const T* schedule : ActiveSchedulesOfType()) Schedule(*schedule, storage);
  }

 protected:
  virtual void Schedule(const T& schedule, NotificationStorage& storage) = 0;

  // Returns whether the current session started on the local day of `utcTime` or later.
  bool IsSessionActiveOnDate(const NotificationStorage& storage, DateTime utcTime) const {
    return storage.LastSessionDate() >= localTimeZone.StartOfLocalDay(utcTime);
  }

  std::vector<const T*> ActiveSchedulesOfType() const {
    std::vector<const T*> active;
    for (const PlatformNotificationSchedule& schedule : notificationConfig->Schedules)
      if (const T* typed = As<const T>(&schedule); typed && schedule.enabled) active.push_back(typed);
    return active;
  }

  const Ref<PlatformNotificationSelector> contentSelector;
  const Ptr<NotificationConfig> notificationConfig;
  const LocalTimeZone localTimeZone = LocalTimeZone::Device();
};

}  // namespace lumaro
