#pragma once
#include "model/config/common.h"

namespace lumaro::logic {

// A drawn curve as a chance: where it is high, values fall often. Reckoned here, so that phone and server agree.
class AnimationCurveWeight {
 public:
  explicit AnimationCurveWeight(const config::AnimationCurveTO* curve);  // without one everything falls on 0
  // where so much of the curve's area lies before it
  float EvaluateArea(float percent) const;
  static float Evaluate(const config::AnimationCurveTO& curve, float t);

 private:
  std::vector<float> limits;  // the area up to each step
  float start = 0, end = 0, delta = 0;
};

}  // namespace lumaro::logic
