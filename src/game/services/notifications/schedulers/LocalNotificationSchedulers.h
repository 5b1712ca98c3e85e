#pragma once
#include "game/services/notifications/schedulers/NotificationStorage.h"

namespace lumaro {

// Adds the notifications that it wants to an emptied storage, each time the app goes to the background.
// It need not check them: those that are past or incomplete are dropped afterwards.
class ILocalNotificationScheduler : public Object {
 public:
  virtual void Schedule(NotificationStorage& storage) = 0;
};

// The registered schedulers: at most one of each class, run in the order of adding.
class LocalNotificationSchedulers {
 public:
  template <class T>
  void Add(Ref<T> scheduler) {
    if (Get<T>()) Logger::WarnCh(kNotificationsChannel, "Scheduler already registered", ShortName(KeyOf<T>()));
    else schedulers.push_back(std::move(scheduler));
  }

  template <class T>
  T* Get() const {
    for (const auto& scheduler : schedulers)
      if (T* wanted = dynamic_cast<T*>(scheduler.get())) return wanted;
    return nullptr;
  }

  void Schedule(NotificationStorage& storage) const {
    for (const auto& scheduler : schedulers) scheduler->Schedule(storage);
  }

 private:
  std::vector<Ref<ILocalNotificationScheduler>> schedulers;
};

}  // namespace lumaro
