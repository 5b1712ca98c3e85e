#pragma once
#include "engine/scene/RectTransform.h"
#include "model/config/onboarding.h"

namespace lumaro {

// Keeps a bubble below its target, or above it if the target is low on the screen. The bubble's arrow points at the
// middle of the target. Near the sides of the screen, the bubble moves towards the middle, so that it stays on the
// screen.
class UiElementVerticalTracker final : public Component {
 public:
  config::FtueBubbleArrowDirection ArrowDirection = config::FtueBubbleArrowDirection::Auto;
  // `offset` and `widthOverride` are in canvas units. If `widthOverride` is 0, the bubble keeps its width.
  void StartTracking(RectTransform& target, Vec2 offset = {}, float widthOverride = 0);
  void OnLateUpdate() override;

 private:
  Ref<RectTransform> contentRect;  // its anchor is the middle of a parent that fills the canvas
  Ref<RectTransform> arrow;        // a child of contentRect
  Ref<RectTransform> target;
  Vec2 Offset;
  float edgeSize = 0;  // how far the bubble extends beyond its arrow at the side of the screen
  bool flipArrow = false;
  float pointDownIfYBelow = -150;  // measured from the middle of the canvas
  bool continuousTracking = true;

 public:
  using Self = UiElementVerticalTracker;
  using Authored = Fields<Component, &Self::contentRect, &Self::arrow, &Self::edgeSize, &Self::flipArrow,
                          &Self::pointDownIfYBelow, &Self::continuousTracking>;
};

}  // namespace lumaro
