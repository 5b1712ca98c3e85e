#include <gtest/gtest.h>

#include "core/othergames/ParseEnum.h"
#include "core/othergames/VersionCompare.h"

namespace core {
namespace {

enum class Weather { Sunny, Rainy };

TEST(ParseEnum, IgnoresCaseUnlessThereIsADefault) {
  EXPECT_EQ(ParseEnum<Weather>("rAINY"), Weather::Rainy);
  EXPECT_EQ(ParseEnum<Weather>("1"), Weather::Rainy);
  EXPECT_THROW(ParseEnum<Weather>("Foggy"), Error);
  EXPECT_THROW(ParseEnum<Weather>(""), Error);
  EXPECT_EQ(ParseEnum("rAINY", Weather::Sunny), Weather::Sunny);
  EXPECT_EQ(ParseEnum("Rainy", Weather::Sunny), Weather::Rainy);
}

TEST(VersionCompare, ComparesNumbersSegmentBySegment) {
  const struct {
    const char *first, *second;
    int expected;
  } cases[] = {
      {"1.10", "1.9", 1},
      {"1.2", "1.2.0", -1},
      {"2.0b", "2.0", 0},
      {"1..3", "1.0.7", -4},
      {"99999999999999999999", "1", 2147483646}};
  for (const auto& c : cases) EXPECT_EQ(VersionCompare::Compare(c.first, c.second), c.expected) << c.first;
}

}  // namespace
}  // namespace core
