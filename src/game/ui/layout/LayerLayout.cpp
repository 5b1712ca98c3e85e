#include "game/ui/layout/LayerLayout.h"

#include "engine/scene/SceneObject.h"

namespace lumaro {

void QVUIOrdering::ApplyOrdering(Transform& parent) {
  struct Layer {
    Transform* placement;
    int order;
  };
  std::vector<Layer> layers;
  for (int i = 0; i < parent.ChildCount(); ++i) {
    auto* orderable = parent.Child(i)->Owner()->GetComponent<QVUIOrderable>();
    layers.push_back({parent.Child(i), orderable ? orderable->UISortOrder() : 0});
  }
  SortStable(layers, [](const Layer& a, const Layer& b) { return a.order <=> b.order; });
  for (const Layer& layer : layers) layer.placement->SetAsLastSibling();
}

void QVUISafeRegionConstrain::ApplyOffset(const EdgeOffset& offset) {
  auto* rect = As<RectTransform>(Placement());
  if (!rect) return;
  currentOffset = offset;
  QVUIExtensions::StretchToParent(*rect, offset);
}

void QVUIExtensions::StretchToParent(RectTransform& rect, Vec2 offsetMin, Vec2 offsetMax) {
  rect.SetAnchorMin({0, 0});
  rect.SetAnchorMax({1, 1});
  rect.SetOffsetMin(offsetMin);
  rect.SetOffsetMax(offsetMax);
}

void QVUIExtensions::StretchToParent(RectTransform& rect, const EdgeOffset& padding) {
  StretchToParent(rect, Vec2(padding.left, padding.bottom), Vec2(-padding.right, -padding.top));
}

void QVUIExtensions::PlaceBehind(Transform& back, const Transform& front) {
  if (back.Parent() != front.Parent()) back.SetParent(front.Parent(), /*keepWorldPlacement=*/false);
  const bool liesBefore = back.SiblingIndex() < front.SiblingIndex();
  back.SetSiblingIndex(front.SiblingIndex() - (liesBefore ? 1 : 0));
}

}  // namespace lumaro
