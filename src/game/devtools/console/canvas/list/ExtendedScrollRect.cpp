#include "game/devtools/console/canvas/list/ExtendedScrollRect.h"

namespace lumaro {

void ExtendedScrollRect::SetDragging(bool dragging) {
  isDragging = dragging;
  onScrollRectDragging.Dispatch(dragging);
}

void ExtendedScrollRect::ShiftContent(float y) {
  content->SetAnchoredPosition(content->AnchoredPosition() + Vec2{0, y});
  if (isDragging) ScrollView::OnBeginDrag(lastDrag);
}

void ExtendedScrollRect::OnBeginDrag(PointerEvent& event) {
  ScrollView::OnBeginDrag(event);
  lastDrag = event;
  SetDragging(true);
}

void ExtendedScrollRect::OnDrag(PointerEvent& event) {
  ScrollView::OnDrag(event);
  lastDrag = event;
}

void ExtendedScrollRect::OnEndDrag(PointerEvent& event) {
  ScrollView::OnEndDrag(event);
  SetDragging(false);
}

void ExtendedScrollRect::OnWheel(PointerEvent& event) {
  ScrollView::OnWheel(event);
  if (isDragging) return;
  SetDragging(true);
  SetDragging(false);
}

void ExtendedScrollRect::OnDisabled() {
  ScrollView::OnDisabled();
  isDragging = false;
}

}  // namespace lumaro
