#include "core/time/LocalTimeZone.h"

#include <gtest/gtest.h>

namespace core {

TEST(LocalTimeZone, EveryLocalTimeHasOneMomentAlsoWhenTheClocksChange) {
  const struct {
    const char* zone;
    DateTime local;
    const char *utc, *why;
  } cases[] = {
      {"Europe/Berlin", DateTime::FromDate(2027, 1, 10, 9), "2027-01-10T08:00:00Z", "winter"},
      {"Europe/Berlin", DateTime::FromDate(2027, 7, 10, 9), "2027-07-10T07:00:00Z", "summer"},
      {"Europe/Berlin", DateTime::FromDate(2027, 3, 28, 2, 30), "2027-03-28T01:00:00Z", "in the gap: 03:00"},
      {"Europe/Berlin", DateTime::FromDate(2027, 10, 31, 2, 30), "2027-10-31T00:30:00Z", "twice: the earlier"},
      {"America/Sao_Paulo", DateTime::FromDate(2018, 11, 4), "2018-11-04T03:00:00Z", "a day without a midnight"},
      {"Nowhere/Unknown", DateTime::FromDate(2027, 7, 10, 9), "2027-07-10T09:00:00Z", "UTC"}};
  for (const auto& c : cases) EXPECT_EQ(LocalTimeZone(c.zone).ToUniversalTime(c.local).ToString(), c.utc) << c.why;
  EXPECT_EQ(LocalTimeZone("Asia/Tokyo").StartOfLocalDay(DateTime::FromDate(2027, 1, 10, 16)).ToString(),
            "2027-01-10T15:00:00Z");
}

TEST(LocalTimeZone, TheDevicesZoneChangesOnAJourney) {
  for (const auto& [zone, utc] :
       {std::pair("Asia/Tokyo", "2027-01-10T00:00:00Z"), {"Europe/Berlin", "2027-01-10T08:00:00Z"}}) {
    setenv("TZ", zone, /*replace=*/1);
    LocalTimeZone::DetectDevice();
    EXPECT_EQ(LocalTimeZone::Device().ToUniversalTime(DateTime::FromDate(2027, 1, 10, 9)).ToString(), utc) << zone;
  }
  setenv("TZ", "UTC", /*replace=*/1);  // as in all other tests
  LocalTimeZone::DetectDevice();
}

}  // namespace core
