#pragma once
#include "game/services/notifications/schedulers/NotificationStorage.h"

namespace lumaro {

// Called each time the app goes to the background. It adds its notifications to the storage, which is empty before. It
// need not check them, because past or incomplete notifications are removed afterwards.
class ILocalNotificationScheduler : public Object {
 public:
  virtual void Schedule(NotificationStorage& storage) = 0;
};

// The registered schedulers. There is at most one of each class, and they run in the order in which they were added.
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
