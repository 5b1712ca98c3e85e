#include "game/componentlibrary/toolkit/MomentumList.h"

#include "engine/app/EngineLog.h"
#include "engine/ui/Canvas.h"

namespace lumaro {

void MomentumListScrollRect::OnBeginDrag(PointerEvent& event) {
  ScrollView::OnBeginDrag(event);
  dragStartPosition = ScreenPointToLocal(*content, event.position, event.camera).value_or(Vec2()).y;
  EngineLog::Write(EngineLogKind::Log, Concat("Being dragged from ", dragStartPosition));
  OnDragUpdate.Dispatch({dragStartPosition, event.delta.y});
}

void MomentumListScrollRect::OnDrag(PointerEvent& event) {
  ScrollView::OnDrag(event);
  OnDragUpdate.Dispatch({dragStartPosition, event.delta.y});
}

void MomentumListScrollRect::OnEndDrag(PointerEvent& event) {
  ScrollView::OnEndDrag(event);
  OnDragUpdate.Dispatch({dragStartPosition, event.delta.y});
}

void MomentumListElement::OnCreated() {
  for (int i = 0; i < NumTestElements; ++i) {
    elements.emplace_back(Instantiate(*elementPrefab, elementPrefab->Placement()->Parent()));
    gaps.emplace_back(Instantiate(*gapPrefab, gapPrefab->Placement()->Parent()));
  }
  if (scrollRect) scrollRect->OnDragUpdate.Add(this, &MomentumListElement::HandleScrollBegin);
}

void MomentumListElement::HandleScrollBegin(DragUpdate dragData) {
  constexpr float kOpen = 100, kClosed = 20;
  for (const Ref<MomentumListGapElement>& gap : gaps)
    gap->SetHeight(dragData.DragStart > gap->GetComponent<RectTransform>()->AnchoredPosition().y ? kOpen : kClosed);
}

}  // namespace lumaro
