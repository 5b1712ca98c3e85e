#pragma once
#include "engine/scene/RectTransform.h"

namespace lumaro {

// Measures and stretches the rectangles of widgets.
struct RectTransformExtensionMethods {
  static Vec2 GetAnchoredCenter(const RectTransform* rectTransform);  // zero for a missing one
  // Its size as seen, around its world position.
  static Rect CalculateScreenSpaceRect(const RectTransform& transform);
  // Makes it cover its parent. Nothing happens unless both are RectTransforms.
  static void StretchToParentSize(const Ref<Transform>& rect, const Ref<Transform>& parent);
};

}  // namespace lumaro
