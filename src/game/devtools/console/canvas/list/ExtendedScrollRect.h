#pragma once
#include "engine/ui/ScrollView.h"

namespace lumaro {

// A scroll view that tells when the user moves it. A turn of the wheel is told as a drag that begins and ends.
class ExtendedScrollRect final : public ScrollView {
 public:
  Signal<bool> onScrollRectDragging;
  bool IsDragging() const { return isDragging; }
  void StopMoving() { StopMovement(); }
  void ShiftContent(float y);  // a drag in progress goes on from the new place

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
