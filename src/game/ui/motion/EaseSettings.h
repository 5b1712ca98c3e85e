#pragma once
#include "engine/render/AnimationCurve.h"
#include "engine/tween/Tween.h"

namespace lumaro {

// The timing of an animation: a standard ease, its own curve, or a curve from the CurveStore.
//   "Ease": {"Ease": "OutBack"}      {"Ease": "Custom", "CustomCurveId": 3}
struct EaseSettings {
  EaseKind Ease = EaseKind::InOutQuad;
  AnimationCurve Curve;   // used if Ease is Custom
  int CustomCurveId = 0;  // used instead of Curve if it is not 0: an id in the CurveStore

  void ApplyTo(Tween& tween, const std::string& curveStore) const;  // an unknown CustomCurveId changes nothing
  using Authored = Fields<void, &EaseSettings::Ease, &EaseSettings::Curve, &EaseSettings::CustomCurveId>;
};

}  // namespace lumaro
