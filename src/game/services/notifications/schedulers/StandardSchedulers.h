// Three schedulers that do not depend on the state of the game.
#pragma once
#include "core/random/QVRandom.h"
#include "game/services/notifications/schedulers/BaseNotificationScheduler.h"

namespace lumaro {

// Notifies the player on a certain day after the installation, at a local time, unless they have played on that day or
// later.
class RetentionScheduler final : public BaseNotificationScheduler<common::notification::config::RetentionSchedule> {
 public:
  using BaseNotificationScheduler::BaseNotificationScheduler;

 private:
  void Schedule(const common::notification::config::RetentionSchedule& schedule, NotificationStorage& storage) override;
  QVRandom rnd{std::span<const int>()};  // without a seed, so every session draws the same numbers
};

// Notifies the player a fixed time after leaving the game.
class PeriodicScheduler final : public BaseNotificationScheduler<common::notification::config::PeriodicSchedule> {
 public:
  using BaseNotificationScheduler::BaseNotificationScheduler;

 private:
  void Schedule(const common::notification::config::PeriodicSchedule& schedule, NotificationStorage& storage) override;
};

// Holds notifications that code has added. It schedules each of them at every pause until its time has come. They are
// not stored.
class AdhocScheduler final : public ILocalNotificationScheduler {
 public:
  void Schedule(Ptr<PlatformNotificationTemplate> notification, DateTime time);
  void Schedule(NotificationStorage& storage) override;
  void Clear() { notifications.clear(); }

 private:
  struct AdhocNotification {
    Ptr<PlatformNotificationTemplate> notification;
    DateTime time;  // in the device's time
  };
  std::vector<AdhocNotification> notifications;
};

}  // namespace lumaro
