#include <gtest/gtest.h>

#include <numbers>
#include "core/math/Interpclamp.h"
#include "core/math/Statistics.h"
#include "core/math/VectorExtensions.h"

namespace core {
namespace {

TEST(Statistics, DescribeAListOfMeasurements) {
  const struct {
    std::vector<float> values;
    float average, deviation, median;
  } cases[] = {{{}, 0, 0, 0}, {{3, 1, 2}, 2, 0.81649658f, 2}, {{9, 4, 4, 4, 5, 5, 7, 2}, 5, 2, 4.5f}};
  for (const auto& c : cases) {
    EXPECT_FLOAT_EQ(Average(c.values), c.average);
    EXPECT_FLOAT_EQ(StandardDeviation(c.values), c.deviation);
    EXPECT_FLOAT_EQ(MedianUnsorted(c.values), c.median);
  }
}

TEST(Interpclamp, FollowsAscendingAndDescendingKeys) {
  const Vec2 a{0, 0}, b{10, 2}, c{20, 0}, d{40, 8};
  EXPECT_EQ(Interpclamp(a, b, 5, 10, 0), (Vec2{5, 1}));
  EXPECT_EQ(Interpclamp(a, b, 20, 10, 0), a);
  EXPECT_EQ(Interpclamp(a, b, -1, 10, 0), b);
  const std::pair<float, Vec2> path[] = {{-1, a}, {0.5f, {5, 1}}, {1, b}, {1.5f, {15, 1}}, {2.5f, {30, 4}}, {9, d}};
  for (const auto& [t, expected] : path) {
    EXPECT_EQ(Interpclamp(a, b, c, d, t, 0, 1, 2, 3), expected) << t;
    EXPECT_EQ(Interpclamp(d, c, b, a, t, 3, 2, 1, 0), expected) << t;
  }
}

TEST(VectorExtensions, TurnAnticlockwiseAndKeepADotProductInRange) {
  const Vec3 turned = RotateInZ({1, 0, 5}, std::numbers::pi_v<float> / 2);
  EXPECT_NEAR(turned.x, 0, 1e-6);
  EXPECT_NEAR(turned.y, 1, 1e-6);
  EXPECT_EQ(turned.z, 5);
  EXPECT_EQ(SafeDot({1.0000001f, 0, 0}, {1.0000001f, 0, 0}), 1);
}

}  // namespace
}  // namespace core
