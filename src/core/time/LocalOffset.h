#pragma once
#include <ctime>
#include "core/time/DateTime.h"

namespace core {

// Returns how far the device's local time is ahead of UTC at that moment.
inline TimeSpan LocalOffsetAt(DateTime utc) {
  const std::time_t seconds = static_cast<std::time_t>((utc - DateTime::FromUnixMilliseconds(0)).TotalSeconds());
  std::tm local{};
  localtime_r(&seconds, &local);
  return TimeSpan::FromMilliseconds(local.tm_gmtoff * 1000);
}

}  // namespace core
