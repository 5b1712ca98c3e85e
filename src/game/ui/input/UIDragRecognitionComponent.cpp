#include "game/ui/input/UIDragRecognitionComponent.h"

#include "core/time/FrameClock.h"
#include "engine/ui/CanvasGroup.h"

namespace lumaro {

DragEvent UIDragRecognitionComponent::Now() {
  return {this, lastPosition - pointerDownPosition, static_cast<float>(FrameClock::Current().Time() - dragStartTime),
          endsAsTap};
}

void UIDragRecognitionComponent::OnPointerDown(PointerEvent& event) {
  if (dragging) return;
  dragging = true;
  finger = event.finger;
  pointerDownPosition = event.position;
  dragStartTime = FrameClock::Current().Time();
  MoveTo(event);
}

void UIDragRecognitionComponent::MoveTo(const PointerEvent& event) {
  if (!dragging || event.finger != finger) return;
  lastPosition = event.position;
  dragEvent.Dispatch(Now());
}

void UIDragRecognitionComponent::EndAt(const PointerEvent& event) {
  if (event.finger != finger) return;
  MoveTo(event);
  endsAsTap = event.clickEligible;
  CancelDrag();
  endsAsTap = false;
}

void UIDragRecognitionComponent::CancelDrag() {
  if (std::exchange(dragging, false)) dragEndEvent.Dispatch(Now());
}

void UIDragRecognitionComponent::SetInteractable(bool enabled) {
  if (canvasGroup) canvasGroup->interactable = canvasGroup->blocksRaycasts = enabled;
}

}  // namespace lumaro
