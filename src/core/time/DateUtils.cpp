#include "core/time/DateUtils.h"

#include "core/math/Arithmetic.h"
#include "core/objects/Error.h"

namespace core {

DateTime DateUtils::UnixMsToDateTime(std::int64_t unixTimeStampInMS) {
  constexpr std::int64_t first = -62'135'596'800'000, last = 253'402'300'799'999;
  if (unixTimeStampInMS < first || unixTimeStampInMS > last) throw OutOfRangeError("The calendar has no such moment");
  return DateTime::FromUnixMilliseconds(unixTimeStampInMS);
}

DateTime DateUtils::UnixSecondsToDateTime(std::int64_t unixTimeStampInSeconds) {
  if (unixTimeStampInSeconds != unixTimeStampInSeconds * 1000 / 1000)
    throw OutOfRangeError("The calendar has no such moment");
  return UnixMsToDateTime(unixTimeStampInSeconds * 1000);
}

int DateUtils::DateTimeToUnixSecs(DateTime dateTime) { return TruncToInt(ToUnixSecs(dateTime)); }

}  // namespace core
