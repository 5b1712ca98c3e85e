#pragma once
#include "engine/ui/Button.h"
#include "game/ui/motion/AnimSequencer.h"

namespace lumaro {

// A button with an animation for each of its states. A click can wait until the animation has played, so that a change
// of screens never cuts it short. It can also click as soon as it is touched, or after it was held for a while.
class FlowButton : public Button {
 public:
  Signal<> OnClickImmediate, OnClickDisabled, OnClickDown, OnClickHeld;  // OnClick is the one that may wait

  void OnAuthored() override;
  void OnCreated() override;
  void OnDisabled() override;
  void OnUpdate() override;
  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override;
  void OnPointerExit(PointerEvent& event) override;
  void OnPointerClick(PointerEvent& event) override;

 protected:
  void ShowState(SelectionState state, bool instant) override;

 private:
  struct AnimationStates {
    Ref<AnimSequencer> ClickHeld, ClickReleased, ClickDisabled, Disabled, ClickActivateDown, ClickActivateHold;
    std::vector<Ref<SceneObject>> ActiveWhileEnabled, ActiveWhileDisabled;
    std::vector<AnimSequencer*> All() const;
    using Authored =
        Fields<void, &AnimationStates::ClickHeld, &AnimationStates::ClickReleased, &AnimationStates::ClickDisabled,
               &AnimationStates::Disabled, &AnimationStates::ClickActivateDown, &AnimationStates::ClickActivateHold,
               &AnimationStates::ActiveWhileEnabled, &AnimationStates::ActiveWhileDisabled>;
  };
  void PlayState(const Ref<AnimSequencer>& sequencer);  // none: back to how it looks at rest
  void HandleClick(PointerEvent& event);
  void ClickAfter(const Ref<AnimSequencer>& sequencer, void (FlowButton::*then)());
  void OnWaitOver();
  void OnHeldAnimationDone();
  void Click();

  AnimationStates states;
  float backwardsTimeScale = 1;
  bool clickOnTouchDown = false, clickOnTouchHold = false;
  float touchHoldDuration = 1;  // seconds
  bool waitForHeldAnim = false, waitForReleasedAnim = true, animateOnTouchExit = false;

  Ref<AnimSequencer> currentState;
  Ref<AnimSequencer> waitingFor;  // a click is held back until it has played
  void (FlowButton::*afterWait)() = nullptr;
  std::optional<PointerEvent> held;  // the press that shall become a click
  float heldFor = 0;                 // seconds

 public:
  using Authored =
      Fields<Button, &FlowButton::states, &FlowButton::backwardsTimeScale, &FlowButton::clickOnTouchDown,
             &FlowButton::clickOnTouchHold, &FlowButton::touchHoldDuration, &FlowButton::waitForHeldAnim,
             &FlowButton::waitForReleasedAnim, &FlowButton::animateOnTouchExit>;
};

}  // namespace lumaro
