#pragma once
#include <memory>
#include <string>

#include "core/time/DateTime.h"

namespace core {

// A time zone with its daylight-saving rules. A local time is a DateTime that reads as the wall clock does.
class LocalTimeZone {
 public:
  explicit LocalTimeZone(const std::string& name);  // "Europe/Berlin"; an unknown name counts as UTC
  static LocalTimeZone Device();
  static void SetDevice(const std::string& name);  // for tests: Device() gives this zone from now on

  DateTime ToLocalTime(DateTime utcTime) const;
  // A local time that does not exist becomes the first one after the gap; one that exists twice, the earlier.
  DateTime ToUniversalTime(DateTime localTime) const;
  DateTime StartOfLocalDay(DateTime utcTime) const { return ToUniversalTime(ToLocalTime(utcTime).StartOfDay()); }

 private:
  struct Rules;
  explicit LocalTimeZone(std::shared_ptr<const Rules> zoneRules) : rules(std::move(zoneRules)) {}
  std::shared_ptr<const Rules> rules;
};

}  // namespace core
