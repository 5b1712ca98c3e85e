#pragma once
#include "engine/ui/Button.h"
#include "game/ui/motion/AnimSequencer.h"

namespace lumaro {

// A button with an animation for each state. OnClick can wait until the animation has ended, so that a change of
// screens does not interrupt it. The button can also react to the touch itself, or to a long press.
class FlowButton : public Button {
 public:
  AuthoredEvent& OnClickImmediate() { return onClickImmediate; }
  AuthoredEvent& OnClickDisabled() { return onClickDisabled; }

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
  void PlayState(const Ref<AnimSequencer>& sequencer);  // null: returns to the normal state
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
  AuthoredEvent onClickImmediate, onClickDisabled, onClickDown, onClickHeld;  // these never wait for an animation

  Ref<AnimSequencer> currentState;
  Ref<AnimSequencer> waitingFor;  // OnClick is fired when this animation has ended
  void (FlowButton::*afterWait)() = nullptr;
  std::optional<PointerEvent> held;  // a press that may become a long press
  float heldFor = 0;                 // seconds

 public:
  using Authored =
      Fields<Button, &FlowButton::states, &FlowButton::backwardsTimeScale, &FlowButton::clickOnTouchDown,
             &FlowButton::clickOnTouchHold, &FlowButton::touchHoldDuration, &FlowButton::waitForHeldAnim,
             &FlowButton::waitForReleasedAnim, &FlowButton::animateOnTouchExit, &FlowButton::onClickImmediate,
             &FlowButton::onClickDisabled, &FlowButton::onClickDown, &FlowButton::onClickHeld>;
};

}  // namespace lumaro
