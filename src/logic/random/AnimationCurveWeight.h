#pragma once
#include "logic/random/VexorRandom.h"
#include "model/config/common.h"

namespace lumaro::logic {

// A drawn curve as a chance: where it is high, values fall often. Reckoned here, so that phone and server agree.
class AnimationCurveWeight {
 public:
  static constexpr int DefaultIntervalBuckets = 30;
  // Without a curve every draw gives 0. Throws for fewer than two buckets.
  explicit AnimationCurveWeight(const config::AnimationCurveTO* curve, int numBuckets = DefaultIntervalBuckets);
  // where so much of the curve's area lies before it
  float EvaluateArea(float percent) const;
  float GetWeightedRandom(VexorRandom& random) const { return EvaluateArea(random.GetFloat()); }
  static float Evaluate(const config::AnimationCurveTO& curve, float t);

 private:
  std::vector<float> limits;  // the area up to each step
  float start = 0, end = 0, delta = 0;
};

}  // namespace lumaro::logic
