#pragma once
#include "core/math/Vec.h"

namespace core {

// A rotation in space. a * b rotates by b first, then by a.
struct Quat {
  float x = 0, y = 0, z = 0, w = 1;
  static Quat Euler(Vec3 degrees);  // rotates about z first, then x, then y
  static Quat LookRotation(Vec3 forward, Vec3 up = {0, 1, 0});
  Vec3 EulerAngles() const;  // degrees, 0 to 360
  Quat Inverse() const { return {-x, -y, -z, w}; }
  bool operator==(const Quat&) const = default;
  friend Quat operator*(Quat a, Quat b);
  friend Vec3 operator*(Quat turn, Vec3 v);
};

}  // namespace core
