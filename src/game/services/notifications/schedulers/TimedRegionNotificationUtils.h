#pragma once
#include "core/time/Clock.h"
#include "core/time/LocalTimeZone.h"
#include "game/services/notifications/NotificationRecords.h"
#include "model/config/notifications.h"

namespace lumaro {

class DeviceSettings;

// Computes when a notification fires that belongs to a region of time, such as an event or a season.
class TimedRegionNotificationUtils final : public Object {
 public:
  struct ProcessResult {
    bool Valid = false;  // false: the record is refused, and the log says why
    DateTime AtTimeUtc;  // on the device's clock
    Ptr<PlatformNotificationTemplate> Notification;
    int StaggerRandomAmount = 0;  // seconds
  };

  // The three times are on the game's clock.
  ProcessResult ProcessNotification(const config::TimedRegionNotification* notification, DateTime timeNowServerUtc,
                                    DateTime startTimeUtc, DateTime endTimeUtc) const;

 private:
  DateTime AtLocalTime(const config::TimedRegionNotificationLocalTime& options, DateTime anchor) const;
  int DrawStagger(const config::TimedRegionNotification& notification) const;

  Inject<IGameClock> gameClock;
  Inject<DeviceSettings> deviceSettings;
  const LocalTimeZone localTimeZone = LocalTimeZone::Device();
};

}  // namespace lumaro
