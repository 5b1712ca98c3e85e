#include "core/math/Quat.h"

#include <numbers>

namespace core {

static constexpr float kRadians = std::numbers::pi_v<float> / 180;

static float Degrees(float radians) { return radians < 0 ? radians / kRadians + 360 : radians / kRadians; }

Quat operator*(Quat a, Quat b) {
  return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y, a.w * b.y + a.y * b.w + a.z * b.x - a.x * b.z,
          a.w * b.z + a.z * b.w + a.x * b.y - a.y * b.x, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
}

Vec3 operator*(Quat turn, Vec3 v) {
  Vec3 axis{turn.x, turn.y, turn.z};
  Vec3 across = Cross(axis, v) * 2;
  return v + across * turn.w + Cross(axis, across);
}

Quat Quat::Euler(Vec3 degrees) {
  Vec3 half = degrees * (kRadians / 2);
  Quat aboutX{std::sin(half.x), 0, 0, std::cos(half.x)};
  Quat aboutY{0, std::sin(half.y), 0, std::cos(half.y)};
  Quat aboutZ{0, 0, std::sin(half.z), std::cos(half.z)};
  return aboutY * aboutX * aboutZ;
}

Vec3 Quat::EulerAngles() const {
  Vec3 forward = *this * Vec3{0, 0, 1}, up = *this * Vec3{0, 1, 0}, right = *this * Vec3{1, 0, 0};
  // An arc sine would be inaccurate close to straight down.
  float pitch = std::atan2(-forward.y, std::hypot(forward.x, forward.z));
  // Looking straight up or down, yaw and roll are the same rotation.
  if (std::abs(forward.y) >= 0.99999f) return {Degrees(pitch), Degrees(std::atan2(-right.z, right.x)), 0};
  return {Degrees(pitch), Degrees(std::atan2(forward.x, forward.z)), Degrees(std::atan2(right.y, up.y))};
}

Quat Quat::LookRotation(Vec3 forward, Vec3 up) {
  Vec3 z = Normalized(forward);
  if (z == Vec3()) return {};
  Vec3 x = Normalized(Cross(up, z));
  if (x == Vec3()) x = Normalized(Cross(std::abs(z.x) < 0.9f ? Vec3{1, 0, 0} : Vec3{0, 0, 1}, z));
  Vec3 y = Cross(z, x);

  // Computes the quaternion from three axes. The largest part comes first, because the others are divided by it.
  float trace = x.x + y.y + z.z;
  if (trace > 0) {
    float s = std::sqrt(trace + 1) * 2;
    return {(y.z - z.y) / s, (z.x - x.z) / s, (x.y - y.x) / s, s / 4};
  }
  if (x.x > y.y && x.x > z.z) {
    float s = std::sqrt(1 + x.x - y.y - z.z) * 2;
    return {s / 4, (y.x + x.y) / s, (z.x + x.z) / s, (y.z - z.y) / s};
  }
  if (y.y > z.z) {
    float s = std::sqrt(1 + y.y - x.x - z.z) * 2;
    return {(y.x + x.y) / s, s / 4, (z.y + y.z) / s, (z.x - x.z) / s};
  }
  float s = std::sqrt(1 + z.z - x.x - y.y) * 2;
  return {(z.x + x.z) / s, (z.y + y.z) / s, s / 4, (x.y - y.x) / s};
}

}  // namespace core
