#pragma once
#include "core/math/Color.h"
#include "core/math/Vec.h"

namespace core {

// Return a copy with one part replaced:  label->SetTint(WithA(label->Tint(), 0.5f))
inline Color WithR(Color color, float r) {
  color.r = r;
  return color;
}
inline Color WithG(Color color, float g) {
  color.g = g;
  return color;
}
inline Color WithB(Color color, float b) {
  color.b = b;
  return color;
}
inline Color WithA(Color color, float a) {
  color.a = a;
  return color;
}

inline Vec3 WithX(Vec3 vector, float x) {
  vector.x = x;
  return vector;
}
inline Vec3 WithY(Vec3 vector, float y) {
  vector.y = y;
  return vector;
}
inline Vec3 WithZ(Vec3 vector, float z) {
  vector.z = z;
  return vector;
}
inline Vec2 WithX(Vec2 vector, float x) {
  vector.x = x;
  return vector;
}
inline Vec2 WithY(Vec2 vector, float y) {
  vector.y = y;
  return vector;
}

template <class V> V NoX(V vector) { return WithX(vector, 0); }
template <class V> V NoY(V vector) { return WithY(vector, 0); }
inline Vec3 NoZ(Vec3 vector) { return WithZ(vector, 0); }

// Rounds to whole numbers, halves to the even one.
inline Vec2 Round(Vec2 vector) { return {std::nearbyint(vector.x), std::nearbyint(vector.y)}; }
inline Vec3 Round(Vec3 vector) {
  return {std::nearbyint(vector.x), std::nearbyint(vector.y), std::nearbyint(vector.z)};
}

}  // namespace core
