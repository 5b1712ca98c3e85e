#pragma once
#include "core/random/CarryRandom.h"
#include "engine/scene/Authored.h"

namespace lumaro {

// A range from one number to another. The first one can be larger.
struct FlowFloatRange {
  float Min = 0, Max = 0;

  float Size() const { return std::abs(Max - Min); }
  float Evaluate(float t) const { return Min + (Max - Min) * t; }
  float GetRatioUnclamped(float value) const { return (value - Min) / (Max - Min); }
  float GetRatio(float value) const { return std::clamp(GetRatioUnclamped(value), 0.0f, 1.0f); }
  float Clamp(float value) const { return value < Min ? Min : value > Max ? Max : value; }
  bool InBounds(float value) const { return Min <= value && value <= Max; }
  float Random(CarryRandom& random) const { return Evaluate(random.GetFloat()); }
  int RandomInt(CarryRandom& random) const { return TruncToInt(std::floor(Random(random))); }

  friend FlowFloatRange operator*(FlowFloatRange range, float factor) {
    return {range.Min * factor, range.Max * factor};
  }
  friend FlowFloatRange operator/(FlowFloatRange range, float divisor) {
    return {range.Min / divisor, range.Max / divisor};
  }
  friend FlowFloatRange operator+(FlowFloatRange a, FlowFloatRange b) { return {a.Min + b.Min, a.Max + b.Max}; }
  friend FlowFloatRange operator-(FlowFloatRange a, FlowFloatRange b) { return {a.Min - b.Min, a.Max - b.Max}; }
  using Authored = Fields<void, &FlowFloatRange::Min, &FlowFloatRange::Max>;
};

}  // namespace lumaro
