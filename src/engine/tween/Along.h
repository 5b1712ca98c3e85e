#pragma once
#include "core/math/Color.h"
#include "core/math/Vec.h"

namespace engine {

// Interpolates between two values: share 0 gives `from`, and share 1 gives `to`. Other shares continue the line.
inline float Along(float from, float to, float share) { return from + (to - from) * share; }
inline int Along(int from, int to, float share) {
  return TruncToInt(std::nearbyint(from + (static_cast<double>(to) - from) * share));
}
inline Vec2 Along(Vec2 from, Vec2 to, float share) { return from + (to - from) * share; }
inline Vec3 Along(Vec3 from, Vec3 to, float share) { return from + (to - from) * share; }
inline Color Along(Color from, Color to, float share) {
  return {
      Along(from.r, to.r, share), Along(from.g, to.g, share), Along(from.b, to.b, share), Along(from.a, to.a, share)};
}

}  // namespace engine
