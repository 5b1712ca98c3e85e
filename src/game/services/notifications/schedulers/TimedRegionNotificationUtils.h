#pragma once
#include "core/time/LocalTimeZone.h"
#include "game/services/notifications/NotificationRecords.h"
#include "model/config/notifications.h"
#include "net/hub/GameClock.h"

namespace lumaro {

class DeviceSettings;

// Computes the time of a notification that belongs to a period, such as an event or a season.
class TimedRegionNotificationUtils final : public Object {
 public:
  struct ProcessResult {
    bool Valid = false;  // false: the record is invalid, and the log contains the reason
    DateTime AtTimeUtc;  // in the device's time
    Ptr<PlatformNotificationTemplate> Notification;
    int StaggerRandomAmount = 0;  // seconds
  };

  // All three times are in the game's time.
  ProcessResult ProcessNotification(const config::TimedRegionNotification* notification, DateTime timeNowServerUtc,
                                    DateTime startTimeUtc, DateTime endTimeUtc) const;

 private:
  // The local time on the day of `anchor`. If the period starts at `anchor`, this is never before it.
  DateTime AtLocalTime(const config::TimedRegionNotificationLocalTime& options, DateTime anchor, bool isStart) const;
  int DrawStagger(const config::TimedRegionNotification& notification) const;

  Inject<IGameClock> gameClock;
  Inject<DeviceSettings> deviceSettings;
  const LocalTimeZone localTimeZone = LocalTimeZone::Device();
};

}  // namespace lumaro
