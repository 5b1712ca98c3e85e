#include <gtest/gtest.h>

#include "core/math/Interpclamp.h"
#include "core/math/Matrix.h"

namespace core {

static void ExpectNear(Vec3 a, Vec3 b, const char* why) { EXPECT_LT((a - b).Length(), 1e-4f) << why; }

TEST(Quat, TurnsAsArtistsExpect) {
  const struct {
    Vec3 degrees, from, to;
    const char* why;
  } cases[] = {
      {{0, 90, 0}, {0, 0, 1}, {1, 0, 0}, "to the right"},
      {{90, 0, 0}, {0, 0, 1}, {0, -1, 0}, "down"},
      {{0, 0, 90}, {1, 0, 0}, {0, 1, 0}, "against the clock"},
      {{90, 90, 0}, {0, 0, 1}, {0, -1, 0}, "about x before y"}};
  for (auto& c : cases) {
    Quat turn = Quat::Euler(c.degrees);
    ExpectNear(turn * c.from, c.to, c.why);
    ExpectNear(Quat::Euler(turn.EulerAngles()) * c.from, c.to, c.why);
    ExpectNear(turn.Inverse() * c.to, c.from, c.why);
  }
  for (Vec3 forward : {Vec3{0, 1, 0}, Vec3{0, 0, -1}, Vec3{-1, 0, 0}, Vec3{0.6f, -0.8f, 0}})
    ExpectNear(Quat::LookRotation(forward) * Vec3{0, 0, 1}, forward, "looks there");
}

TEST(Matrix, PlacesOneThingInAnother) {
  Matrix hand = Matrix::Place({10, 0, 0}, Quat::Euler({0, 90, 0}), {2, 2, 2});
  Matrix ring = Matrix::Place({0, 0, 3}, Quat::Euler({30, 0, 0}), {1, 4, 1});
  Vec3 stone{1, 2, 3};
  ExpectNear((hand * ring).Point(stone), hand.Point(ring.Point(stone)), "from the inside out");
  ExpectNear((hand * ring).Inverse().Point((hand * ring).Point(stone)), stone, "and back");
  EXPECT_EQ(Matrix::Place({}, {}, {1, 0, 1}).Inverse().Point({1, 1, 1}), Vec3()) << "flattened: nothing to find";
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

}  // namespace core
