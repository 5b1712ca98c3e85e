#include "game/services/notifications/schedulers/TimedRegionNotificationUtils.h"

#include "core/random/QVRandom.h"
#include "game/config/DeviceSettings.h"

namespace lumaro {

static constexpr auto kRegionsChannel = "TimedRegionNotifs";

static TimedRegionNotificationUtils::ProcessResult Refuse(const char* reason) {
  Logger::LogCh(kRegionsChannel, reason);
  return {};
}

TimedRegionNotificationUtils::ProcessResult TimedRegionNotificationUtils::ProcessNotification(
    const config::TimedRegionNotification* notification, DateTime timeNowServerUtc, DateTime startTimeUtc,
    DateTime endTimeUtc) const {
  using Option = config::TimedRegionNotificationOption;
  if (!notification) return Refuse("Notification is null. Aborting.");
  PlatformNotificationTemplate* toTrigger = notification->NotificationToTrigger();
  if (!toTrigger) return Refuse("NotificationToTrigger is null. Aborting.");
  if (notification->UseStartOrEndTime == Option::NA)
    return Refuse("Notification has UseStartOrEndTime as 'NA'. Aborting.");
  if (endTimeUtc < startTimeUtc) return Refuse("endTime is before startTime Aborting.");

  const bool usesStart = notification->UseStartOrEndTime == Option::UseStartTime;
  const DateTime anchor = usesStart ? startTimeUtc : endTimeUtc;
  const DateTime shifted = anchor + notification->TimeOffset();
  if (shifted < startTimeUtc) return Refuse("Notification generated a time before the start time.");
  const DateTime target =
      notification->UseLocalTimeOptions ? AtLocalTime(*notification->UseLocalTimeOptions, anchor, usesStart) : shifted;
  if (timeNowServerUtc >= target) return Refuse("Notification queue time was past the current time, not queueing.");

  const int stagger = DrawStagger(*notification);
  const DateTime fireTime = target + notification->NotificationTimeOffset() + TimeSpan::FromSeconds(stagger);
  if (notification->DontQueueIfPastEndTime && fireTime > endTimeUtc)
    return Refuse("Notification was set to DontQueueIfPastEndTime and the time was past the end time.");

  const DateTime deviceTime = gameClock->ToDeviceTime(fireTime);
  const DateTime deviceNow = gameClock->DeviceClock().Now();
  Logger::LogCh(kRegionsChannel, "Found a valid notification, toQueuePlusStaggerUtc:", fireTime.ToString(),
                ", timeNowServerUtc =", timeNowServerUtc.ToString());
  Logger::LogCh(kRegionsChannel, "toQueueDeviceUtc:", deviceTime.ToString(), ", time now device local:",
                localTimeZone.ToLocalTime(deviceNow).ToString(), ", Clock:", gameClock->Now().ToString());
  Logger::LogCh(kRegionsChannel, "to queue device local time:", localTimeZone.ToLocalTime(deviceTime).ToString(),
                ", device DateTime.UtcNow:", deviceNow.ToString());
  Logger::LogCh(kRegionsChannel, "region start time =", startTimeUtc.ToString(), ", end time =", endTimeUtc.ToString(),
                " notification =", toTrigger->id);
  return {.Valid = true, .AtTimeUtc = deviceTime, .Notification = toTrigger, .StaggerRandomAmount = stagger};
}

DateTime TimedRegionNotificationUtils::AtLocalTime(
    const config::TimedRegionNotificationLocalTime& options, DateTime anchor, bool isStart) const {
  const TimeSpan wanted = options.LocalTime();
  const TimeSpan timeOfDay = TimeSpan::FromSeconds((wanted.Hours() * 60 + wanted.Minutes()) * 60 + wanted.Seconds());
  const DateTime localTime = localTimeZone.ToLocalTime(anchor).StartOfDay() + timeOfDay;
  const DateTime time = localTimeZone.ToUniversalTime(localTime) + TimeSpan::FromDays(options.PlusDaysFromRegionTime);
  // At midnight in Greenwich, it is still the day before in America. With negative days, the notification is meant for
  // the time before the start.
  return isStart && time < anchor && options.PlusDaysFromRegionTime >= 0 ? time + TimeSpan::FromDays(1) : time;
}

int TimedRegionNotificationUtils::DrawStagger(const config::TimedRegionNotification& notification) const {
  const int width = TruncToInt(notification.NotificationTimeStagger().TotalSeconds());
  if (width < 1 || !deviceSettings->NotificationTimeStagger.Value()) return 0;
  return QVRandom::Shared().Range(0, width);
}

}  // namespace lumaro
