#include "logic/random/AnimationCurveWeight.h"

namespace lumaro::logic {

float AnimationCurveWeight::Evaluate(const config::AnimationCurveTO& curve, float t) {
  const auto& keys = curve.keyFrames;
  for (std::size_t i = 1; i < keys.size(); ++i) {
    const config::AnimationCurveKeyFrameTO &a = keys[i - 1], &b = keys[i];
    if (t < a.time || t >= b.time) continue;
    float width = b.time - a.time, s = std::clamp((t - a.time) / width, 0.0f, 1.0f), s2 = s * s, s3 = s * s2;
    return (3 * s2 - 2 * s3) * b.value +
           ((s3 - s2) * (width * b.inTangent) +
            (width * a.outTangent * (s + (s3 - 2 * s2)) + a.value * ((2 * s3 - 3 * s2) + 1)));
  }
  return keys.empty() ? 0 : keys[keys.size() - 1].value;
}

AnimationCurveWeight::AnimationCurveWeight(const config::AnimationCurveTO* curve, int numBuckets) {
  if (numBuckets < 2) throw OutOfRangeError("numBuckets must be larger than 2.");
  if (!curve || curve->keyFrames.empty()) return;
  start = curve->keyFrames[0].time;
  end = curve->keyFrames[curve->keyFrames.size() - 1].time;
  delta = (end - start) / float(numBuckets - 1);
  float t = start, total = 0;
  for (int bucket = 0; bucket < numBuckets; ++bucket) {
    total += Evaluate(*curve, t);
    limits.push_back(total);
    t += delta;
  }
}

float AnimationCurveWeight::EvaluateArea(float percent) const {
  if (limits.empty()) return 0;
  float wanted = limits.front() + std::clamp(percent, 0.0f, 1.0f) * (limits.back() - limits.front());
  for (std::size_t i = 0; i + 1 < limits.size(); ++i) {
    if (wanted >= limits[i + 1]) continue;
    float within = limits[i + 1] > limits[i] ? (wanted - limits[i]) / (limits[i + 1] - limits[i]) : 0;
    return start + delta * (within + float(i));
  }
  return end;
}

}  // namespace lumaro::logic
