#pragma once
#include "engine/scene/Authored.h"
#include "engine/scene/Component.h"

namespace lumaro {

// Scales an effect with the width of a rectangle, so that it looks the same on all screen sizes.
class StarMilestonesVFXSizer final : public Component {
 public:
  void Capture();  // stores the current ratio of width and scale
  void OnLateUpdate() override;

 private:
  Ref<RectTransform> sourceRect;
  Ref<Transform> toScaleTransform;
  float scaleRatio = 0;  // the width at which the scale is 1

 public:
  using Self = StarMilestonesVFXSizer;
  using Authored = Fields<Component, &Self::sourceRect, &Self::toScaleTransform, &Self::scaleRatio, &Self::Capture>;
};

}  // namespace lumaro
