#pragma once
#include "engine/ui/ScrollView.h"

namespace lumaro {

// A scroll view that reports when the user moves it. It reports a turn of the mouse wheel as a short drag.
class ExtendedScrollRect final : public ScrollView {
 public:
  Signal<bool> onScrollRectDragging;
  bool IsDragging() const { return isDragging; }
  void StopMoving() { StopMovement(); }
  void ShiftContent(float y);  // a drag in progress continues from the new position

  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  void OnWheel(PointerEvent& event) override;
  void OnDisabled() override;

 private:
  void SetDragging(bool dragging);

  bool isDragging = false;
  PointerEvent lastDrag;

 public:
  using Authored = Fields<ScrollView>;
};

}  // namespace lumaro
