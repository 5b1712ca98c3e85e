#include "game/componentlibrary/widgets/OrientationLayout.h"

#include "engine/render/Screen.h"

namespace lumaro {

void OrientationLayout::OnUpdate() {
  const bool isPortrait = Screen::Width() < Screen::Height();
  const SavedLayout& layout = isPortrait ? portrait : landscape;
  if (!layout.saved || std::exchange(wasPortrait, isPortrait) == isPortrait) return;
  auto& rect = *As<RectTransform>(Placement());
  rect.SetLocalScale(layout.localScale);
  rect.SetPivot(layout.pivot);
  rect.SetAnchorMin(layout.anchorMin);
  rect.SetAnchorMax(layout.anchorMax);
  rect.SetSizeDelta(layout.sizeDelta);
  rect.SetAnchoredPosition(layout.anchoredPosition);
}

}  // namespace lumaro
