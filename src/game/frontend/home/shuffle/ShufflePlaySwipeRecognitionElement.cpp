#include "game/frontend/home/shuffle/ShufflePlaySwipeRecognitionElement.h"

#include "core/time/FrameClock.h"
#include "game/app/device/DeviceProfile.h"

namespace lumaro {

void ShufflePlaySwipeRecognitionElement::OnInjected() {
  touches->AddDragListener({this, &ShufflePlaySwipeRecognitionElement::OnDragUpdate});
  touches->AddDragEndListener({this, &ShufflePlaySwipeRecognitionElement::OnTouchEnd});
}

bool ShufflePlaySwipeRecognitionElement::IsFarEnoughForASwipe(const DragEvent& drag) const {
  return drag.Position.Length() > InchesForSwipeTrigger * deviceProfile->Dpi();
}

void ShufflePlaySwipeRecognitionElement::OnDragUpdate(const DragEvent& drag) {
  if (!IsFarEnoughForASwipe(drag)) return;
  drag.Component->CancelDrag();
  const double now = FrameClock::Current().Time();
  // Ignores an accidental second swipe.
  if (now - drag.DragDuration - timeOfLastSuccessfullSwipe <= DelayBetweenSwipes) return;
  timeOfLastSuccessfullSwipe = now;
  (drag.Position.x > 0 ? SwipedToPrevious : SwipedToNext).Dispatch();
}

void ShufflePlaySwipeRecognitionElement::OnTouchEnd(const DragEvent& drag) {
  if (drag.IsTap && drag.DragDuration < MaxTapDurationSeconds && !IsFarEnoughForASwipe(drag)) Tapped.Dispatch();
}

}  // namespace lumaro
