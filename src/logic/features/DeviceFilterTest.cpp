#include <gtest/gtest.h>

#include "logic/features/DeviceFilterExtensions.h"

namespace lumaro::logic {

namespace {

TEST(DeviceFilter, TheFirstEntryThatSpeaksOfItDecides) {
  const struct {
    std::vector<std::string> list;
    const char* text;
    bool expected;
  } cases[] = {
      {{}, "dev", true},
      {{"!dev"}, "dev", false},
      {{"!dev"}, "live", true},
      {{"live", "!live"}, "live", true},
      {{"!live", "live"}, "live", false},
      {{"!Live"}, "live", true},
      {{"de", "fr"}, "gb", false}};
  for (auto& c : cases)
    EXPECT_EQ(DeviceFilterExtensions::MatchesInvertibleString(c.list, c.text), c.expected)
        << testing::PrintToString(c.list) << " " << c.text;
}

}  // namespace

}  // namespace lumaro::logic
