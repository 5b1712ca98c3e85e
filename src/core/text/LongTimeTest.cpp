#include "core/text/LongTime.h"

#include <gtest/gtest.h>

namespace core {

TEST(LongTime, IsWrittenAsEachCultureWritesIt) {
  const DateTime moment = DateTime::FromDate(2026, 3, 1, 14, 3, 7);
  const std::pair<const char*, const char*> cases[] = {
      {"en-US", "2:03:07 PM"}, {"de-DE", "14:03:07"}, {"", "14:03:07"}};
  for (auto [name, text] : cases) EXPECT_EQ(LongTime(moment, Culture{name}), text) << name;
}

}  // namespace core
