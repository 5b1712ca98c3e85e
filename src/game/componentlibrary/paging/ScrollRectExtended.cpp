#include "game/componentlibrary/paging/ScrollRectExtended.h"

namespace lumaro {

template <class THandler>
void ScrollRectExtended::Route(void (THandler::*handle)(PointerEvent&), PointerEvent& event) {
  if (!parentScrollRect) return;
  for (THandler* handler : parentScrollRect->Owner()->GetComponents<THandler>()) (handler->*handle)(event);
}

void ScrollRectExtended::OnPotentialDrag(PointerEvent& event) {
  Route(&IPotentialDrag::OnPotentialDrag, event);
  ScrollView::OnPotentialDrag(event);
}

void ScrollRectExtended::OnBeginDrag(PointerEvent& event) {
  const Vec2 way = event.position - event.pressPosition;
  const bool isForParent = std::abs(way.x) > std::abs(way.y) ? !horizontal : !vertical;
  if (isForParent) {
    fingersForParent.insert(event.finger);
    Route(&IBeginDrag::OnBeginDrag, event);
  } else {
    fingersForParent.erase(event.finger);  // it may have left while the view was disabled
    ScrollView::OnBeginDrag(event);
  }
}

void ScrollRectExtended::OnDrag(PointerEvent& event) {
  if (fingersForParent.contains(event.finger)) Route(&IDrag::OnDrag, event);
  else ScrollView::OnDrag(event);
}

void ScrollRectExtended::OnEndDrag(PointerEvent& event) {
  if (fingersForParent.erase(event.finger) > 0) Route(&IEndDrag::OnEndDrag, event);
  else ScrollView::OnEndDrag(event);
}

}  // namespace lumaro
