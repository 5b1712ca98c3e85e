#include "core/text/DatePattern.h"

#include <gtest/gtest.h>

namespace core {

TEST(DatePattern, WritesNamedFormsAndSpelledOutOnes) {
  const DateTime moment = DateTime::FromUnixMilliseconds(1'700'000'000'250);
  const struct {
    const char *culture, *pattern, *text;
  } cases[] = {
      {"en-GB", "d", "14/11/2023"},
      {"de-DE", "D", "Dienstag, 14. November 2023"},
      {"de-DE", "T", "22:13:20"},
      {"en-US", "dddd dd/MM/yyy HH:mm:ss tt", "Tuesday 14/11/2023 22:13:20 PM"},
      {"en-US", "h \"o'clock\" \\d ss.ff x", "10 o'clock d 20.25 x"},
      {"en-US", "HH 'open", "22 open"},
  };
  for (auto& c : cases) {
    Culture culture;
    culture.name = c.culture;
    EXPECT_EQ(FormatDate(moment, c.pattern, culture, DateZone::Utc), c.text);
  }
}

}  // namespace core
