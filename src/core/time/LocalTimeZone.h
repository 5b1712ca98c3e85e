#pragma once
#include <memory>
#include <string>

#include "core/time/DateTime.h"

namespace core {

// A time zone with its daylight-saving rules. A local time is a DateTime that shows the time on a wall clock.
class LocalTimeZone {
 public:
  explicit LocalTimeZone(const std::string& name);  // "Europe/Berlin"; an unknown name means UTC
  static LocalTimeZone Device();
  // Call this when the device may have travelled. Until then, Device() keeps to the zone that it has found first. On
  // some systems this takes a tenth of a second.
  static void DetectDevice();
  static void SetDevice(const std::string& name);  // for tests: sets the zone that Device() returns

  DateTime ToLocalTime(DateTime utcTime) const;
  // A local time that the clock skips becomes the first one after the gap. Of a time that occurs twice, the earlier
  // counts.
  DateTime ToUniversalTime(DateTime localTime) const;
  DateTime StartOfLocalDay(DateTime utcTime) const { return ToUniversalTime(ToLocalTime(utcTime).StartOfDay()); }

 private:
  struct Rules;
  explicit LocalTimeZone(std::shared_ptr<const Rules> zoneRules) : rules(std::move(zoneRules)) {}
  std::shared_ptr<const Rules> rules;
};

}  // namespace core
