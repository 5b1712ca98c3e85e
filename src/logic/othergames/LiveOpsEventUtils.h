#pragma once
#include "core/objects/Error.h"
#include "core/time/DateTime.h"
#include "logic/RuleRecords.h"

namespace lumaro::logic {

// Functions for days that start at another time than midnight, and for the content's numbers of weekdays.
struct LiveOpsEventUtils {
  enum class DayOfWeek { NA = 0, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday, Sunday };
  static constexpr std::int64_t MsPerDay = 86'400'000;

  static std::int64_t GetTimeOfDayAdjustedUnixDay(DateTime time, TimeSpan timeOfDay) {
    return (time - timeOfDay).UnixMilliseconds() / MsPerDay;
  }
  static DateTime GetStartTimeFromTimeOfDayAdjustedUnixDay(std::int64_t day, TimeSpan timeOfDay) {
    return DateTime::FromUnixMilliseconds(day * MsPerDay + timeOfDay.WholeMilliseconds());
  }

  static DayOfWeek GetDayOfWeek(DateTime utcTime) { return SystemDayOfWeekToConfig(utcTime.DayOfWeek()); }
  static DayOfWeek SystemDayOfWeekToConfig(int daysSinceSunday) {
    if (daysSinceSunday < 0 || daysSinceSunday > 6) throw OutOfRangeError("Invalid System.DayOfWeek - somehow... :/");
    return daysSinceSunday == 0 ? DayOfWeek::Sunday : DayOfWeek(daysSinceSunday);
  }
};

}  // namespace lumaro::logic
