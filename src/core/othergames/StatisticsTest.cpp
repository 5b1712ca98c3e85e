#include <gtest/gtest.h>

#include <numbers>
#include "core/othergames/Statistics.h"
#include "core/othergames/VectorExtensions.h"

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

TEST(VectorExtensions, TurnAnticlockwiseAndKeepADotProductInRange) {
  const Vec3 turned = RotateInZ({1, 0, 5}, std::numbers::pi_v<float> / 2);
  EXPECT_NEAR(turned.x, 0, 1e-6);
  EXPECT_NEAR(turned.y, 1, 1e-6);
  EXPECT_EQ(turned.z, 5);
  EXPECT_EQ(SafeDot({1.0000001f, 0, 0}, {1.0000001f, 0, 0}), 1);
}

}  // namespace
}  // namespace core
