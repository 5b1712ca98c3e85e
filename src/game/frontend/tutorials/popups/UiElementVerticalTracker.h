#pragma once
#include "engine/scene/RectTransform.h"
#include "model/config/onboarding.h"

namespace lumaro {

// Keeps a bubble below its target, or above one that is low on the screen, with its arrow at the target's middle. The
// nearer the target is to a side, the more the bubble leans inwards, so that it never leaves the screen.
class UiElementVerticalTracker final : public Component {
 public:
  config::FtueBubbleArrowDirection ArrowDirection = config::FtueBubbleArrowDirection::Auto;
  // canvas units; 0: its own width
  void StartTracking(RectTransform& target, Vec2 offset = {}, float widthOverride = 0);
  void OnLateUpdate() override;

 private:
  Ref<RectTransform> contentRect;  // anchored in the middle of a parent that fills the canvas
  Ref<RectTransform> arrow;        // inside it
  Ref<RectTransform> target;
  Vec2 Offset;
  float edgeSize = 0;  // how far the bubble reaches beyond its arrow at the screen's side
  bool flipArrow = false;
  float pointDownIfYBelow = -150;  // from the middle of the canvas
  bool continuousTracking = true;

 public:
  using Self = UiElementVerticalTracker;
  using Authored = Fields<Component, &Self::contentRect, &Self::arrow, &Self::edgeSize, &Self::flipArrow,
                          &Self::pointDownIfYBelow, &Self::continuousTracking>;
};

}  // namespace lumaro
