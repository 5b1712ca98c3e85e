/*
 * Checks the conversions between content records and engine values, by converting values there and
 * back or by comparing them with fixed results. Several cases sit at the edges: too many digits,
 * too many keys, channels outside 0..1 and a time past the last key.
 */
#include "game/config/values/Colours.h"

#include <gtest/gtest.h>

#include "data/DrovikJson.h"
#include "game/config/values/AnimationCurves.h"
#include "game/config/values/Gradients.h"
#include "game/config/values/MathEngineUtils.h"

namespace lumaro {

TEST(Colours, AreReadFromHexadecimalText) {
  // "FFFFFFF" has seven digits, so its first one is the alpha, 0x0F. The last two texts are
  // unreadable and give magenta: # is no hexadecimal digit, and 1FFFFFFFF needs 33 bits.
  const struct {
    const char* text;
    std::uint32_t rgba;
  } cases[] = {
      {" ff8000 ", 0xFF8000FF}, {"80FF8000", 0xFF800080}, {"FFFFFFF", 0xFFFFFF0F}, {"FFF", 0x000FFFFF}, {"  ", 0},
      {"#FF8000", 0xFF00FFFF},  {"1FFFFFFFF", 0xFF00FFFF}};
  for (auto& c : cases) EXPECT_EQ(GetColorFromHexString(c.text), GetColorFromUint(c.rgba)) << c.text;
  EXPECT_EQ(GetColor32FromHexString("#FF8000"), (Color{0, 0, 0, 0}));
}

TEST(Colours, AreCutToBytesWhenTheyAreWritten) {
  EXPECT_EQ(GetHexFromColor({1, 0.5f, 0, 0.2f}), "FF7F00");
  EXPECT_EQ(GetHexFromColor({1.2f, -1, 0, 1}), "FF0000");
  EXPECT_EQ(GetUintFromColor({1.5f, 0.5f, -1, 1}), 0xFF7F00FF);
}

TEST(Gradients, OfMoreThanEightKeysTheFirstSevenAndTheLastCount) {
  Gradient many;
  many.alphas.clear();
  // Alpha i stands at time i/16, so the digits in `kept` show which keys were used.
  for (int i = 0; i < 10; ++i) many.alphas.push_back({static_cast<float>(i), i / 16.0f});
  std::string kept;
  for (const Gradient::AlphaKey& key : ToGradient(*ToTO(many)).alphas) kept += Concat(key.alpha);
  EXPECT_EQ(kept, "01234569");
  // Reversed, the first key moves from time 0 to 1 and is sorted to the end.
  EXPECT_EQ(ToGradient(*ToTO(many), /*reverseGradient=*/true).alphas.back().time, 1);
}

TEST(Gradients, RecordsAreComparedByTheirKeys) {
  const Gradient fire = CreateBlendGradient({1, 0, 0, 1}, {1, 1, 0, 0.5f}),
                 fainter = CreateBlendGradient({1, 0, 0, 1}, {1, 1, 0, 0});
  Gradient stepped = fire;
  stepped.fixed = true;
  auto equalsFire = [&](const Gradient& other) {
    return EqualsCompactGradient(ToCompactGradientTO(fire).get(), ToCompactGradientTO(other).get());
  };
  // The colour channels are 0 or 1, so storing them as bytes loses nothing.
  EXPECT_TRUE(equalsFire(ToGradient(*ToCompactGradientTO(fire))));
  EXPECT_FALSE(equalsFire(fainter) || equalsFire(stepped));
  EXPECT_TRUE(Compare(*ToTO(fire), *ToTO(stepped)));
  EXPECT_FALSE(Compare(*ToTO(fire), *ToTO(fainter)));
}

TEST(Gradients, ATintKeepsEachKeysBrightness) {
  // The second key's brightness is 2 and the tint's is 0.5, so the tint is multiplied by 4. The
  // black key stays black and keeps its alpha.
  const Gradient tinted = TintGradient(CreateBlendGradient({0, 0, 0, 0.5f}, {0, 2, 1, 1}), {0.5f, 0.25f, 0, 1});
  EXPECT_EQ(tinted.Evaluate(0), (Color{0, 0, 0, 0.5f}));
  EXPECT_EQ(tinted.colors.at(1).color, (Color{2, 1, 0, 1}));
}

TEST(MathEngineUtils, AVectorIsTheSameAfterItWasStored) {
  EXPECT_EQ(MathEngineUtils::Vec2ToVector2(*MathEngineUtils::Vector2ToVec2({1, 2})), (Vec2{1, 2}));
  EXPECT_EQ(MathEngineUtils::QuatToVector4(*MathEngineUtils::Vector4ToQuat({1, 2, 3, 4})), (Vec4{1, 2, 3, 4}));
}

TEST(AnimationCurves, FollowTheKeysOfTheContent) {
  const auto content = DrovikJson::Deserialize<config::AnimationCurveTO>(
      R"({"postWrapMode": 2, "keyFrames": [{"outTangent": 4}, {"time": 1, "value": 4, "inTangent": 4}]})");
  // The line rises by 4 per unit of time; looped, time 1.25 is 0.25, where the value is 1.
  EXPECT_NEAR(ToCurve(*content).Evaluate(1.25f), 1, 0.001f) << "a straight line that loops";
}

}  // namespace lumaro
