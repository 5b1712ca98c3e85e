#include "core/math/Turns.h"

#include <algorithm>
#include <numbers>

namespace core {

static constexpr float kDegrees = 180 / std::numbers::pi_v<float>;
static constexpr float kNearlyOne = 0.999999f;  // above this, an arc cosine is only rounding error

static Quat Sum(Quat a, float ofA, Quat b, float ofB) {
  return {a.x * ofA + b.x * ofB, a.y * ofA + b.y * ofB, a.z * ofA + b.z * ofB, a.w * ofA + b.w * ofB};
}

static Quat Normalized(Quat q) {
  const float length = std::sqrt(Dot(q, q));
  return length > 0 ? Sum(q, 1 / length, q, 0) : Quat();
}

float AngleBetween(Quat a, Quat b) {
  const float alike = std::min(std::abs(Dot(a, b)), 1.0f);
  return alike > kNearlyOne ? 0 : 2 * std::acos(alike) * kDegrees;
}

Quat Lerp(Quat a, Quat b, float share) {
  share = std::clamp(share, 0.0f, 1.0f);
  return Normalized(Sum(a, 1 - share, b, Dot(a, b) < 0 ? -share : share));
}

Quat SlerpUnclamped(Quat a, Quat b, float share) {
  const float cosine = Dot(a, b), side = cosine < 0 ? -1.0f : 1.0f;
  if (cosine * side > kNearlyOne) return Normalized(Sum(a, 1 - share, b, side * share));
  const float angle = std::acos(cosine * side), sine = std::sin(angle);
  return Sum(a, std::sin((1 - share) * angle) / sine, b, side * std::sin(share * angle) / sine);
}

Quat TurnTowards(Quat from, Quat to, float degrees) {
  const float angle = AngleBetween(from, to);
  return angle == 0 ? to : SlerpUnclamped(from, to, std::min(1.0f, degrees / angle));
}

}  // namespace core
