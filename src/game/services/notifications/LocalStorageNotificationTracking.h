#pragma once
#include "core/time/Clock.h"
#include "game/services/notifications/NotificationRecords.h"

namespace lumaro {

// Stores which notifications the player has seen on this device. Each player has a file, and old entries are removed.
class LocalStorageNotificationTracking final : public Object {
 public:
  LocalStorageNotificationTracking(Func<std::string> clideProvider, TimeSpan retentionTime, Ref<IClock> clock)
      : clideProvider(std::move(clideProvider)), retentionTime(retentionTime), clock(std::move(clock)) {}

  bool IsSeen(const Notification& notification) { return Marks().contains(notification.id); }
  void MarkSeen(const Notification& notification);
  void Wipe();

 private:
  OrderedMap<std::string, DateTime>& Marks();
  std::string Filename() const;
  bool StillCounts(DateTime seen) const { return seen > clock->Now() - retentionTime; }

  const Func<std::string> clideProvider;
  const TimeSpan retentionTime;
  const Ref<IClock> clock;
  std::optional<OrderedMap<std::string, DateTime>> seenNotifications;  // loaded when first needed
};

}  // namespace lumaro
