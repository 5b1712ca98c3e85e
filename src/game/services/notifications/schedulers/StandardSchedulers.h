// The three schedulers that need no state of the game.
#pragma once
#include "core/math/QVRandom.h"
#include "game/services/notifications/schedulers/BaseNotificationScheduler.h"

namespace lumaro {

// Notifies on a given day after the install, at a local time, unless the player has played on that day or later.
class RetentionScheduler final : public BaseNotificationScheduler<common::notification::config::RetentionSchedule> {
 public:
  using BaseNotificationScheduler::BaseNotificationScheduler;

 private:
  void Schedule(const common::notification::config::RetentionSchedule& schedule, NotificationStorage& storage) override;
  QVRandom rnd{std::span<const int>()};  // every session draws the same jitter
};

// Notifies a fixed time after the player has left.
class PeriodicScheduler final : public BaseNotificationScheduler<common::notification::config::PeriodicSchedule> {
 public:
  using BaseNotificationScheduler::BaseNotificationScheduler;

 private:
  void Schedule(const common::notification::config::PeriodicSchedule& schedule, NotificationStorage& storage) override;
};

// Keeps notifications that code asks for, and adds each at every pause until its time has come. Nothing is stored.
class AdhocScheduler final : public ILocalNotificationScheduler {
 public:
  void Schedule(Ptr<PlatformNotificationTemplate> notification, DateTime time);
  void Schedule(NotificationStorage& storage) override;
  void Clear() { notifications.clear(); }

 private:
  struct AdhocNotification {
    Ptr<PlatformNotificationTemplate> notification;
    DateTime time;  // on the device's clock
  };
  std::vector<AdhocNotification> notifications;
};

}  // namespace lumaro
