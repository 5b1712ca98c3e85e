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
  EXPECT_EQ(ToJson(FromJson<std::vector<Gift>>(text)), text);
}

TEST(JsonRecord, TakesWhatOthersWrite) {
  auto gift = FromJson<Gift>(
      " {\"note\": \"\\u00e9\\ud83c\\udfb5\\/\\u0000\", \"from\": null, \"size\": {\"x\": [1e5]}, \"madeAt\": -3}\r\n");
  EXPECT_EQ(gift.note, std::string("é🎵/\0", 8));
  EXPECT_EQ(gift.madeAt, -3);
  EXPECT_EQ(gift.weight, 0.5f) << "what is missing keeps its first value";
  for (const char* text : {"", "[]", "{\"madeAt\": \"3\"}", "{\"madeAt\": 1.5}", "{\"wrapping\": 3000000000}",
                           "{\"note\": \"\\u12\"}", "{\"open\": 1}", "{\"from\": [1]}"})
    EXPECT_THROW(FromJson<Gift>(text), Error) << text;
}

}  // namespace engine
