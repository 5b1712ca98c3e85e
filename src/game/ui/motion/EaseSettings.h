#pragma once
#include "engine/render/AnimationCurve.h"
#include "engine/tween/Tween.h"

namespace lumaro {

// How a value gets from one end to the other: by one of the usual eases, by a curve of its own, or by one that many
// share.
//   "Ease": {"Ease": "OutBack"}      {"Ease": "Custom", "CustomCurveId": 3}
struct EaseSettings {
  EaseKind Ease = EaseKind::InOutQuad;
  AnimationCurve Curve;   // of Custom
  int CustomCurveId = 0;  // of Custom: one in the curve store, instead

  void ApplyTo(Tween& tween, const std::string& curveStore) const;  // an unknown curve leaves the tween's own ease
  using Authored = Fields<void, &EaseSettings::Ease, &EaseSettings::Curve, &EaseSettings::CustomCurveId>;
};

}  // namespace lumaro
