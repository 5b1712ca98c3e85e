#include "engine/render/AnimationCurve.h"

#include <gtest/gtest.h>

#include "engine/render/Gradient.h"

namespace engine {

TEST(AnimationCurve, RunsSmoothlyThroughItsKeysAndOnAsItWraps) {
  AnimationCurve curve{{{1, 0, 0, 0}, {3, 10, 0, 0}}};
  const struct {
    WrapMode wrap;
    float time, expected;
    const char* why;
  } cases[] = {
      {WrapMode::ClampForever, 2, 5, "half way"},
      {WrapMode::ClampForever, 1.5f, 1.5625f, "slowly at first, as both tangents are flat"},
      {WrapMode::ClampForever, 9, 10, "stays"},
      {WrapMode::Loop, 4, 5, "begins anew"},
      {WrapMode::Loop, 0, 5, "also before its start"},
      {WrapMode::PingPong, 4.5f, 1.5625f, "comes back"}};
  for (auto& c : cases) {
    curve.preWrap = curve.postWrap = c.wrap;
    EXPECT_NEAR(curve.Evaluate(c.time), c.expected, 1e-4f) << c.why;
  }
  const AnimationCurve constant{{{5, 7, 0, 0}}};
  EXPECT_EQ(constant.Evaluate(-3), 7) << "one key is a constant";
  AnimationCurve steep{{{0, 0, 0, 4}, {2, 0, 0, 0}}};
  EXPECT_NEAR(steep.Evaluate(1), 1, 1e-4f) << "tangents count for the time between the keys";
}

TEST(Gradient, BlendsColoursAndAlphaEachByTheirOwnKeys) {
  Gradient gradient;
  EXPECT_EQ(gradient.Evaluate(0.3f), Color());
  gradient.colors = {{{1, 0, 0, 1}, 0.2f}, {{0, 0, 1, 1}, 0.6f}};
  gradient.alphas = {{0, 0}, {1, 1}};
  EXPECT_EQ(gradient.Evaluate(0.1f), (Color{1, 0, 0, 0.1f}));
  Color middle = gradient.Evaluate(0.4f);
  EXPECT_NEAR(middle.r, 0.5f, 1e-5f);
  EXPECT_NEAR(middle.b, 0.5f, 1e-5f);
  gradient.fixed = true;
  EXPECT_EQ(gradient.Evaluate(0.21f), (Color{0, 0, 1, 1})) << "steps show the next key";
}

}  // namespace engine
