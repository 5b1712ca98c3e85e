#include <gtest/gtest.h>
#include "game/ui/fields/FieldValue.h"

namespace lumaro {

TEST(FieldValue, IsReadAsTextNumberOrFlag) {
  const struct {
    FieldValue value;
    const char* text;
    double number;
    bool flag;
  } cases[] = {
      {{}, "Null", 0, false},         {"TRUE", "TRUE", 0, true},
      {"1", "1", 1, false},           {"12 m", "12 m", 0, false},
      {-1200, "-1,200", -1200, true}, {2.0f, "2", 2, true},
      {false, "False", 0, false},     {std::int64_t(1) << 31, "2,147,483,648", 2147483648.0, true}};
  for (auto& c : cases) {
    EXPECT_EQ(c.value.ToString(), c.text);
    EXPECT_EQ(c.value.ToNumber(), c.number) << c.text;
    EXPECT_EQ(c.value.ToBool(), c.flag) << c.text;
  }
  EXPECT_THROW(FieldValue(Color()).ToString(), OutOfRangeError);
  EXPECT_THROW(FieldValue(TimeSpan()).ToNumber(), OutOfRangeError);
  EXPECT_FALSE(FieldValue(1) == FieldValue(true));
}

}  // namespace lumaro
