/*
 * Moves the widget with the pointer and tells taps from drags by the time since the press.
 * OnPointerDown must come first, as it stores the time and place that the other handlers use.
 */
#include "game/ui/widgets/OverlayWidget.h"

#include "core/time/FrameClock.h"
#include "engine/ui/Canvas.h"

namespace lumaro {

void OverlayWidget::HideVisuals(bool hide) {
  on = !hide;
  if (widgetState) widgetState->SetStateActive(OverlayWidgetLook::On, on);
}

bool OverlayWidget::IsTap() const {
  return FrameClock::Current().RealtimeSinceStartup() - tapStartTime <= TapThreshold;
}

void OverlayWidget::OnPointerDown(PointerEvent&) {
  tapStartTime = FrameClock::Current().RealtimeSinceStartup();
  placeAtTouch = Area().AnchoredPosition();
}

void OverlayWidget::OnBeginDrag(PointerEvent&) {
  if (widgetState) widgetState->SetStateActive(OverlayWidgetLook::Dragging, true);
}

void OverlayWidget::OnDrag(PointerEvent& event) {
  // Dividing by the canvas scale turns the pointer's way into canvas units: 30 at scale 1.5 moves
  // it by 20.
  Area().SetAnchoredPosition(
      placeAtTouch + (event.position - event.pressPosition) * (1 / CanvasOf(*this)->ScaleFactor()));
}

void OverlayWidget::OnEndDrag(PointerEvent& event) {
  if (widgetState) widgetState->SetStateActive(OverlayWidgetLook::Dragging, false);
  OnDrag(event);
  // A drag that ends within 0.3 seconds counts as a tap and never closes the widget.
  if (IsTap() || !closeAreaRect || !onCloseCallback) return;
  if ((Area().AnchoredPosition() - closeAreaRect->AnchoredPosition()).Length() < Area().Rect().Size().Length())
    onCloseCallback();
}

}  // namespace lumaro
