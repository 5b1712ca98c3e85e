#include "game/ui/screens/UISafeRegionClampableElement.h"

#include "game/ui/screens/GameCanvas.h"

namespace lumaro {

void UISafeRegionClampableElement::OnCreated() {
  originalOffsetMin = GetComponent<RectTransform>()->OffsetMin();
  originalOffsetMax = GetComponent<RectTransform>()->OffsetMax();
}

void UISafeRegionClampableElement::ApplySafeRegion() {
  if (gameCanvas) ApplyScreenConfig(gameCanvas->CurrentScreenConfig());
}

void UISafeRegionClampableElement::ApplyScreenConfig(const QVUIScreenConfig& config) {
  auto reach = [](bool clamps, int inset) { return clamps ? static_cast<float>(inset) : 0; };
  const EdgeOffset& taken = config.Offset;
  auto* rect = GetComponent<RectTransform>();
  rect->SetOffsetMax(originalOffsetMax + Vec2{reach(ClampToRight, taken.right), reach(ClampToTop, taken.top)});
  rect->SetOffsetMin(originalOffsetMin - Vec2{reach(ClampToLeft, taken.left), reach(ClampToBottom, taken.bottom)});
}

}  // namespace lumaro
