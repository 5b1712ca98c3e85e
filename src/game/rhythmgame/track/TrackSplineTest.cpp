#include <gtest/gtest.h>

#include "game/rhythmgame/track/TrackSpline.h"

namespace lumaro {

TEST(TrackSpline, GoesOnStraightBeyondItsEnds) {
  TrackSpline spline = TrackSpline().AddPoints(std::array{Vec3{0, 0, 10}, Vec3{0, 0, 0}});
  const struct {
    float progress;
    Vec3 position;
    int exact;
  } cases[] = {
      {0, {0, 0, 10}, 0}, {0.5f, {0, 0, 5}, -1}, {1, {0, 0, 0}, 1}, {-0.1f, {0, 0, 11}, -1}, {1.2f, {0, 0, -2}, -1}};
  for (auto& c : cases) {
    auto found = spline.GetPointAtProgress(c.progress);
    EXPECT_NEAR((found.SplinePoint.position - c.position).Length(), 0, 1e-5) << c.progress;
    EXPECT_EQ(found.ExactSplinePointIndex, c.exact) << c.progress;
    EXPECT_EQ(found.SplinePoint.progress, c.progress);
    EXPECT_EQ(found.SplinePoint.direction, Vec3(0, 0, -1));
    EXPECT_EQ(found.SplinePoint.normal, Vec3(0, 0.5f, 0));
    EXPECT_EQ(found.SplinePoint.side, Vec3(1, 0, 0));
  }
}

TEST(TrackSpline, FindsTheProgressNextToAPosition) {
  TrackSpline spline = TrackSpline().AddPoints(std::array{Vec3{0, 0, 10}, Vec3{0, 0, 4}, Vec3{0, 0, 0}});
  EXPECT_FLOAT_EQ(spline.GetClosestProgressToPosition({3, 0, 5}), 0.5f);
  EXPECT_FLOAT_EQ(spline.GetClosestProgressToPosition({0, 2, 4}), 0.6f);
  EXPECT_FLOAT_EQ(spline.GetClosestProgressToPosition({-1, 0, 1}), 0.9f);
}

TEST(TrackSpline, FadesOutBetweenTwoPlaces) {
  TrackSpline spline = TrackSpline().AddPoints(std::array{Vec3{0, 0, 10}, Vec3{0, 0, 2}, Vec3{0, 0, 1}, Vec3{0, 0, 0}});
  spline.ApplyFadeValues(0.8f, 1);
  const float alphas[] = {1, 1, 0.5f, 0};
  for (int i = 0; i < 4; ++i) EXPECT_NEAR(spline.Points()[i].alpha, alphas[i], 1e-5f) << i;
  EXPECT_NEAR(spline.GetPointAtLength(8.5f).alpha, 0.75f, 1e-5f);
  EXPECT_EQ(spline.GetPointAtLength(99).position, Vec3()) << "it stays between the ends";
  EXPECT_EQ(spline.GetLengthAtPointIndex(7), 10);
}

TEST(TrackSpline, ACurvePassesThroughItsControlPoints) {
  const std::array controls{Vec3{0, 0, 0}, Vec3{0, 1, 2}, Vec3{0, 3, 4}, Vec3{0, 3, 8}};
  TrackSpline spline = TrackSpline().AddCatmulRomPoints(controls, 10);
  ASSERT_EQ(spline.Points().size(), 30u);
  EXPECT_EQ(spline.Points()[10].position, controls[1]);
  EXPECT_EQ(spline.Points()[20].position, controls[2]);
  EXPECT_LT((spline.Points()[29].position - controls[3]).Length(), 1e-5f);
}

}  // namespace lumaro
