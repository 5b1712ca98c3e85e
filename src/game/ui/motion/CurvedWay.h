#pragma once
#include "core/math/Vec.h"
#include "engine/render/AnimationCurve.h"

namespace lumaro {

// A path from one point to another that bends to its left. A curve defines the bend. With two curves, the path lies
// between them, so that objects that fly together can take different paths.
struct CurvedWay {
  Vec3 from, to;
  Vec3 left;        // as long as the distance between the points
  float blend = 0;  // 0: the first curve, 1: the second curve

  static Vec3 LeftOf(Vec3 way) { return {-way.y, way.x, way.z}; }
  // Share can be below 0 or above 1.
  Vec3 At(float share, const AnimationCurve& curve, const AnimationCurve* second) const {
    float bulge = curve.Evaluate(share);
    if (second) bulge += (second->Evaluate(share) - bulge) * std::clamp(blend, 0.0f, 1.0f);
    return from + (to - from) * share + left * bulge;
  }
};

}  // namespace lumaro
