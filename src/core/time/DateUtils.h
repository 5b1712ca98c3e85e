#pragma once
#include "core/time/DateTime.h"

namespace core {

// Converts dates of servers and stored data, which count from 1 January 1970. Fractions are cut off.
struct DateUtils {
  // Throws OutOfRangeError outside the years 1 to 9999.
  static DateTime UnixMsToDateTime(std::int64_t unixTimeStampInMS);
  static DateTime UnixSecondsToDateTime(std::int64_t unixTimeStampInSeconds);

  static std::int64_t ToUnixMs(DateTime dateTime) { return dateTime.UnixMilliseconds(); }
  static double ToUnixSecs(DateTime dateTime) { return SinceEpoch(dateTime).TotalSeconds(); }
  static int DateTimeToUnixSecs(DateTime dateTime);  // up to the year 2038
  static int DateTimeToUnixDays(DateTime dateTime) { return SinceEpoch(dateTime).Days(); }

  static std::int64_t MinutesToMillis(int minutes) { return minutes * std::int64_t(60'000); }
  static std::int64_t DaysToMillis(int days) { return days * std::int64_t(86'400'000); }

 private:
  static TimeSpan SinceEpoch(DateTime dateTime) { return dateTime - DateTime::FromUnixMilliseconds(0); }
};

}  // namespace core
