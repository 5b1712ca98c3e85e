#include "game/services/notifications/LocalStorageNotificationTracking.h"

#include "net/ProtoItemFilePersistence.h"

namespace lumaro {

using common::notification::model::NotificationTracking;
using common::notification::model::SeenNotification;
using File = net::ProtoItemFilePersistence<NotificationTracking>;

std::string LocalStorageNotificationTracking::Filename() const { return "notifs." + File::AsFileName(clideProvider()); }

OrderedMap<std::string, DateTime>& LocalStorageNotificationTracking::Marks() {
  if (seenNotifications) return *seenNotifications;
  auto& marks = seenNotifications.emplace();
  if (const Ptr<NotificationTracking> stored = File::Load(Filename()))
    for (const SeenNotification& mark : stored->seen)
      if (StillCounts(mark.timestamp())) marks[mark.notificationId] = mark.timestamp();
  return marks;
}

void LocalStorageNotificationTracking::MarkSeen(const Notification& notification) {
  Marks()[notification.id] = clock->Now();
  auto stored = New<NotificationTracking>();
  for (const auto& [id, seen] : Marks()) {
    if (!StillCounts(seen)) continue;
    auto mark = New<SeenNotification>();
    mark->notificationId = id;
    mark->set_timestamp(seen);
    stored->seen.Add(mark);
  }
  File::Save(Filename(), *stored);
}

void LocalStorageNotificationTracking::Wipe() {
  File::Delete(Filename());
  seenNotifications.emplace();
}

}  // namespace lumaro
