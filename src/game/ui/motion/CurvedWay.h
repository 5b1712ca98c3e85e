#pragma once
#include "core/geometry/Vec.h"
#include "engine/render/AnimationCurve.h"

namespace lumaro {

// A straight way that bulges to its left by a curve. With a second curve it bulges somewhere between the two, so that
// things that fly together each take their own arc.
struct CurvedWay {
  Vec3 from, to;
  Vec3 left;        // as long as the way
  float blend = 0;  // 0: by the first curve, 1: by the second

  static Vec3 LeftOf(Vec3 way) { return {-way.y, way.x, way.z}; }
  Vec3 At(float share, const AnimationCurve& curve, const AnimationCurve* second) const {  // beyond 0 and 1 it goes on
    float bulge = curve.Evaluate(share);
    if (second) bulge += (second->Evaluate(share) - bulge) * std::clamp(blend, 0.0f, 1.0f);
    return from + (to - from) * share + left * bulge;
  }
};

}  // namespace lumaro
