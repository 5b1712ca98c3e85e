#include "core/time/LocalTimeZone.h"

#include <unicode/basictz.h>

#include <optional>

#include "core/objects/Static.h"

namespace core {

struct LocalTimeZone::Rules {
  // Every zone that ICU creates is a BasicTimeZone.
  explicit Rules(icu::TimeZone* created) : zone(static_cast<icu::BasicTimeZone*>(created)) {}
  const std::unique_ptr<icu::BasicTimeZone> zone;
};

static Static<std::optional<LocalTimeZone>> deviceZone;

static UDate IcuDateOf(DateTime time) { return static_cast<UDate>(time.UnixMilliseconds()); }

LocalTimeZone::LocalTimeZone(const std::string& name)
    : rules(std::make_shared<Rules>(icu::TimeZone::createTimeZone(icu::UnicodeString::fromUTF8(name)))) {}

LocalTimeZone LocalTimeZone::Device() {
  if (*deviceZone) return **deviceZone;
  return LocalTimeZone(std::make_shared<const Rules>(icu::TimeZone::createDefault()));
}

void LocalTimeZone::DetectDevice() { icu::TimeZone::adoptDefault(icu::TimeZone::detectHostTimeZone()); }

void LocalTimeZone::SetDevice(const std::string& name) { *deviceZone = LocalTimeZone(name); }

DateTime LocalTimeZone::ToLocalTime(DateTime utcTime) const {
  int standardMs = 0;
  int daylightMs = 0;
  UErrorCode status = U_ZERO_ERROR;
  rules->zone->getOffset(IcuDateOf(utcTime), /*local=*/false, standardMs, daylightMs, status);
  return utcTime + TimeSpan::FromMilliseconds(standardMs + daylightMs);
}

DateTime LocalTimeZone::ToUniversalTime(DateTime localTime) const {
  int standardMs = 0;
  int daylightMs = 0;
  UErrorCode status = U_ZERO_ERROR;
  rules->zone->getOffsetFromLocal(
      IcuDateOf(localTime), UCAL_TZ_LOCAL_FORMER, UCAL_TZ_LOCAL_FORMER, standardMs, daylightMs, status);
  const DateTime utcTime = localTime - TimeSpan::FromMilliseconds(standardMs + daylightMs);
  if (ToLocalTime(utcTime) == localTime) return utcTime;

  // The local time does not exist, because the clock skipped it. The offset before the change has given a moment after
  // the change.
  icu::TimeZoneTransition transition;
  if (!rules->zone->getPreviousTransition(IcuDateOf(utcTime), /*inclusive=*/true, transition)) return utcTime;
  return DateTime::FromUnixMilliseconds(static_cast<std::int64_t>(transition.getTime()));
}

}  // namespace core
