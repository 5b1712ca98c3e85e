#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/ui/PointerEvents.h"

namespace lumaro {

class UIDragRecognitionComponent;

struct DragEvent {
  Ref<UIDragRecognitionComponent> Component;
  Vec2 Position;           // distance in pixels from the start of the touch
  float DragDuration = 0;  // seconds
  bool IsTap = false;      // true at the end of a touch that was neither moved away nor interrupted by an input lock
};

// Reports every movement of a finger, from the start of the touch. The listener decides whether it is a swipe.
class UIDragRecognitionComponent final
    : public Component,
      public IPointerDown,
      public IPointerUp,
      public IBeginDrag,
      public IDrag,
      public IEndDrag {
 public:
  void AddDragListener(const Callback<DragEvent>& callback) { dragEvent.Add(callback); }
  void AddDragEndListener(const Callback<DragEvent>& callback) { dragEndEvent.Add(callback); }
  void CancelDrag();
  void SetInteractable(bool enabled);

  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override { EndAt(event); }
  void OnBeginDrag(PointerEvent&) override {}  // the drag has already started with the touch
  void OnDrag(PointerEvent& event) override { MoveTo(event); }
  void OnEndDrag(PointerEvent& event) override { EndAt(event); }
  void OnDisabled() override { CancelDrag(); }  // it would not learn that the finger has left

 private:
  DragEvent Now();
  void MoveTo(const PointerEvent& event);
  void EndAt(const PointerEvent& event);

  Signal<DragEvent> dragEvent, dragEndEvent;
  Ref<CanvasGroup> canvasGroup;
  bool dragging = false, endsAsTap = false;
  int finger = 0;                          // the one that began; others have no effect
  Vec2 pointerDownPosition, lastPosition;  // pixels of the screen
  double dragStartTime = 0;                // seconds of game time

 public:
  using Authored = Fields<engine::Component, &UIDragRecognitionComponent::canvasGroup>;
};

}  // namespace lumaro
