#include <gtest/gtest.h>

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

}  // namespace core
