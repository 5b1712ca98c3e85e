#pragma once
#include "game/ui/UIElement.h"
#include "game/ui/input/UIDragRecognitionComponent.h"

namespace lumaro {

class DeviceProfile;

// Detects swipes to the left or right, and taps, on the song's picture. Each touch causes at most one of them.
class ShufflePlaySwipeRecognitionElement final : public UIElement {
 public:
  static constexpr float InchesForSwipeTrigger = 0.2f;
  static constexpr float DelayBetweenSwipes = 0.25f, MaxTapDurationSeconds = 0.4f;

  Signal<> SwipedToNext, SwipedToPrevious, Tapped;
  void OnInjected() override;

 private:
  void OnDragUpdate(const DragEvent& drag);
  void OnTouchEnd(const DragEvent& drag);
  bool IsFarEnoughForASwipe(const DragEvent& drag) const;

  Inject<DeviceProfile> deviceProfile;
  Ref<UIDragRecognitionComponent> touches;
  double timeOfLastSuccessfullSwipe = -DelayBetweenSwipes;  // in seconds of FrameClock::Time()

 public:
  using Authored = Fields<Component, &ShufflePlaySwipeRecognitionElement::touches>;
};

}  // namespace lumaro
