#pragma once
#include "logic/random/VexorRandom.h"
#include "model/config/common.h"

namespace lumaro::logic {

// Uses a curve as a probability: where the curve is high, values are drawn more often. It has its own arithmetic, so
// that phone and server get the same numbers.
class AnimationCurveWeight {
 public:
  static constexpr int DefaultIntervalBuckets = 30;
  // Without a curve, every draw returns 0. Throws if there are fewer than two buckets.
  explicit AnimationCurveWeight(const config::AnimationCurveTO* curve, int numBuckets = DefaultIntervalBuckets);
  // Returns the position at which this share of the curve's area is on the left.
  float EvaluateArea(float percent) const;
  float GetWeightedRandom(VexorRandom& random) const { return EvaluateArea(random.GetFloat()); }
  static float Evaluate(const config::AnimationCurveTO& curve, float t);

 private:
  std::vector<float> limits;  // the area up to each step
  float start = 0, end = 0, delta = 0;
};

}  // namespace lumaro::logic
