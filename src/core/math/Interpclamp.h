#pragma once
#include <algorithm>
#include <concepts>
#include "core/math/Vec.h"

namespace core {

// Maps t from the range x to y onto the range a to b. Outside the range, the result is a or b. An empty range gives a.
// The keys x and y may ascend or descend. The rules use logic::MathUtils instead, which rounds as the server does.
inline double Interpclamp(double a, double b, double t, double x, double y) {
  if (x == y) return a;
  double inside = std::clamp(t, std::min(x, y), std::max(x, y));
  return a + (b - a) * (inside - x) / (y - x);
}

template <class V>
concept PlaneOrSpaceVector = std::same_as<V, Vec2> || std::same_as<V, Vec3>;

template <PlaneOrSpaceVector V>
V Interpclamp(V a, V b, float t, float x, float y) {
  return a + (b - a) * static_cast<float>(Interpclamp(0, 1, t, x, y));
}

// Interpolates between a, b and c at the keys x, y and z.
template <PlaneOrSpaceVector V>
V Interpclamp(V a, V b, V c, float t, float x, float y, float z) {
  const bool isBeyondMiddle = y < z ? t > y : t <= y;
  return isBeyondMiddle ? Interpclamp(b, c, t, y, z) : Interpclamp(a, b, t, x, y);
}

// Interpolates between a, b, c and d at the keys w, x, y and z.
template <PlaneOrSpaceVector V>
V Interpclamp(V a, V b, V c, V d, float t, float w, float x, float y, float z) {
  const bool isBeyondSecond = w < z ? t > x : t <= x;
  return isBeyondSecond ? Interpclamp(b, c, d, t, x, y, z) : Interpclamp(a, b, c, t, w, x, y);
}

}  // namespace core
