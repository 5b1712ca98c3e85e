#pragma once
#include "engine/scene/RectTransform.h"

namespace lumaro {

// Functions to measure and stretch rectangles of widgets.
struct RectTransformExtensionMethods {
  static Vec2 GetAnchoredCenter(const RectTransform* rectTransform);  // zero for null
  // Returns the visible size around the world position.
  static Rect CalculateScreenSpaceRect(const RectTransform& transform);
  // Makes the rectangle cover its parent. Does nothing unless both are RectTransforms.
  static void StretchToParentSize(const Ref<Transform>& rect, const Ref<Transform>& parent);
};

}  // namespace lumaro
