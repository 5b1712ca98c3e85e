#pragma once
#include "game/ui/UIElement.h"
#include "game/ui/input/UIDragRecognitionComponent.h"

namespace lumaro {

class DeviceProfile;

// What a finger on the song's picture means: a swipe to either side, or a tap. One touch is one of them at most.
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
  double timeOfLastSuccessfullSwipe = -DelayBetweenSwipes;  // seconds of the game

 public:
  using Authored = Fields<Component, &ShufflePlaySwipeRecognitionElement::touches>;
};

}  // namespace lumaro
