/*
 * Measures rectangles and stretches them over their parents. StretchToParentSize centers the
 * pivot, which fits CalculateScreenSpaceRect, where the position is taken as the middle.
 */
#include "game/othergames/RectTransformExtensionMethods.h"

#include "game/ui/layout/LayerLayout.h"

namespace lumaro {

Vec2 RectTransformExtensionMethods::GetAnchoredCenter(const RectTransform* rectTransform) {
  if (!rectTransform) return {};
  const Vec2 anchorSpan = rectTransform->AnchorMax() - rectTransform->AnchorMin();
  // Anchors at one point shift the result by half the size, and anchors that span the whole parent
  // do not shift it.
  return rectTransform->AnchoredPosition() + rectTransform->Rect().Size() * (Vec2{0.5f, 0.5f} - anchorSpan * 0.5f);
}

Rect RectTransformExtensionMethods::CalculateScreenSpaceRect(const RectTransform& transform) {
  const Vec2 size = transform.Rect().Size() * transform.Scale().xy();
  const Vec2 corner = transform.Position().xy() - size * 0.5f;
  return {corner.x, corner.y, size.x, size.y};
}

void RectTransformExtensionMethods::StretchToParentSize(const Ref<Transform>& rect, const Ref<Transform>& parent) {
  auto* area = As<RectTransform>(rect);
  if (!area || !As<RectTransform>(parent)) return;
  area->SetPivot({0.5f, 0.5f});
  QVUIExtensions::StretchToParent(*area);
}

}  // namespace lumaro
