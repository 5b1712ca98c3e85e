#include <gtest/gtest.h>

#include "engine/assets/JsonRecord.h"

namespace engine {

enum class Wrapping { Plain, Ribbon };
struct Gift {
  std::vector<std::string> from;
  std::int64_t madeAt = 0;
  float weight = 0.5f;
  bool open = false;
  Wrapping wrapping = Wrapping::Plain;
  std::string note = "for you";
  int tries = 0;  // not listed, so not written
  using Json = JsonMembers<&Gift::from, &Gift::madeAt, &Gift::weight, &Gift::open, &Gift::wrapping, &Gift::note>;
};

TEST(JsonRecord, HoldsTheListedMembersInTheirOrder) {
  Gift gift{{"Ann", "Bo"}, 9'007'199'254'740'993, 0.1f, true, Wrapping::Ribbon, "\"Hi\"\n\x01", 7};
  std::string text = ToJson(std::vector{gift});
  EXPECT_EQ(
      text,
      R"([{"from":["Ann","Bo"],"madeAt":9007199254740993,"weight":0.1,"open":true,"wrapping":1,"note":"\"Hi\"\n\u0001"}])");
  EXPECT_EQ(WriteInOneLine(ParseTemplateText(text)), text);
}

}  // namespace engine
