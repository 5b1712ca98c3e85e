#pragma once
#include "core/time/DateTime.h"
#include "model/config/common.h"

namespace lumaro::logic {

// Divides time into rounds of equal length, for example for a shop that changes every day.
struct TimeCycleUtils {
  static std::int64_t GetRotationCycle(DateTime cycleStartTime, std::int64_t cycleDurationMs, DateTime time) {
    return cycleDurationMs < 1 ? 0 : (time.UnixMilliseconds() - cycleStartTime.UnixMilliseconds()) / cycleDurationMs;
  }
  static DateTime GetStartTimeForCycle(DateTime cycleStartTime, std::int64_t cycleDurationMs, std::int64_t cycle) {
    return DateTime::FromUnixMilliseconds(cycleStartTime.UnixMilliseconds() + cycleDurationMs * cycle);
  }

  // Uses a TimeCycleTemplate. Without one there is only round 0.
  template <class TTemplate> static std::int64_t GetRotationCycleForTime(const TTemplate* cycles, DateTime time) {
    return cycles
               ? GetRotationCycle(DateTime::FromUnixMilliseconds(cycles->timeOfDayMsecs), cycles->durationMsecs, time)
               : 0;
  }
  // Returns nullopt if the round never starts.
  template <class TTemplate> static std::optional<DateTime> GetStartTimeForCycle(
      const TTemplate* cycles, std::int64_t cycle) {
    if (!cycles || cycles->durationMsecs < 1) return {};
    return GetStartTimeForCycle(DateTime::FromUnixMilliseconds(cycles->timeOfDayMsecs), cycles->durationMsecs, cycle);
  }
};

}  // namespace lumaro::logic
