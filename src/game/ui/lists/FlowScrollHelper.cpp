/*
 * Marks the list for a refresh when the size across the scroll direction changes. Changes along
 * that direction are ignored.
 */
#include "game/ui/lists/FlowScrollHelper.h"

namespace lumaro {

float FlowScrollHelper::SizeAcross() const {
  const Vec2 size = As<RectTransform>(Placement())->Rect().Size();
  return scrollDirection == ScrollDirection::Vertical ? size.x : size.y;
}

void FlowScrollHelper::Setup(const Ref<FlowBaseScroll>& scroll) {
  flowScroll = scroll;
  SetScrollDirection(scroll->ScrollDir());
}

void FlowScrollHelper::SetScrollDirection(ScrollDirection direction) {
  if (!flowScroll)
    Logger::Error(0, "No ListScrollRect set in ListScrollRectHelper when trying to set the scroll direction.");
  scrollDirection = direction;
  // Another axis has another size, so it is stored here and the switch itself does not count as a
  // change.
  lastSize = SizeAcross();
}

void FlowScrollHelper::OnRectChanged() {
  if (!ActiveAndEnabled() || !flowScroll) return;
  if (const float size = SizeAcross(); std::exchange(lastSize, size) != size) flowScroll->SetMarkForRefresh();
}

}  // namespace lumaro
