#pragma once
#include "core/time/DateTime.h"

namespace core {

// Dates as servers and stored data count them, from the first of January 1970. Whole numbers are cut towards zero.
struct DateUtils {
  // A moment outside of the years 1 to 9999 is an OutOfRangeError.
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
