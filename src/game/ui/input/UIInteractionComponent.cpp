#include "game/ui/input/UIInteractionComponent.h"

#include "engine/ui/EventSystem.h"

namespace lumaro {

void UIInteractionComponent::OnPointerDown(PointerEvent&) {
  pointerDown = pointerEntered = true;
  if (interactable) enterEvent.Dispatch();
}

void UIInteractionComponent::OnPointerUp(PointerEvent& event) {
  if (interactable && pointerEntered) exitEvent.Dispatch(event.clickEligible && !event.dragging);
  pointerDown = pointerEntered = false;
}

void UIInteractionComponent::HandlePointerEnter() {
  pointerEntered = true;
  if (interactable && pointerDown) enterEvent.Dispatch();
}

void UIInteractionComponent::HandlePointerExit() {
  pointerEntered = false;
  if (interactable && pointerDown) exitEvent.Dispatch(/*isTap=*/false);
}

void UIInteractionComponent::OnPointerClick(PointerEvent&) {
  const EventSystem* events = EventSystem::Current();
  // Releasing the touch may have locked the input.
  if (interactable && (!events || events->Enabled())) tappedEvent.Dispatch();
}

}  // namespace lumaro
