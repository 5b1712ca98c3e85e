#pragma once
#include <algorithm>
#include <cmath>
#include "core/math/Vec.h"

namespace core {

// Rotates the vector anticlockwise around the origin.
inline Vec2 Rotate(Vec2 vector, float angleRadians) {
  const float cos = std::cos(angleRadians);
  const float sin = std::sin(angleRadians);
  return {vector.x * cos - vector.y * sin, vector.x * sin + vector.y * cos};
}

inline Vec3 RotateInZ(Vec3 vector, float angleRadians) {
  const Vec2 turned = Rotate(Vec2{vector.x, vector.y}, angleRadians);
  return {turned.x, turned.y, vector.z};
}

// The dot product of two unit vectors, limited to -1 to 1. Rounding could otherwise make its arc cosine fail.
inline float SafeDot(Vec3 a, Vec3 b) { return std::clamp(Dot(a, b), -1.0f, 1.0f); }

}  // namespace core
