/*
 * Turns pointer events into clicks and animations. A click comes from a release, a touch or a long
 * press and goes through HandleClick, which reports it at once and may then hold back OnClick
 * while one animation, or two in a row, plays to its end. waitingFor marks such a pending click:
 * while it is set, further clicks are ignored and state changes start no animation. currentState
 * is the state animation that is played backwards when the button leaves that state.
 */
#include "game/componentlibrary/motion/FlowButton.h"

#include "core/time/FrameClock.h"
#include "engine/ui/EventSystem.h"
#include "game/app/GameObjectUtils.h"

namespace lumaro {

static bool InputIsOn() { return EventSystem::Current() && EventSystem::Current()->Enabled(); }

static void PlayFromStart(const Ref<AnimSequencer>& sequencer) {
  if (sequencer) sequencer->PlayFromStart();
}

static void RestAtStart(AnimSequencer& sequencer) {
  sequencer.SetPosition(0);
  sequencer.Pause();
}

std::vector<AnimSequencer*> FlowButton::AnimationStates::All() const {
  std::vector<AnimSequencer*> all;
  for (auto* each : {&Disabled, &ClickDisabled, &ClickHeld, &ClickReleased, &ClickActivateDown, &ClickActivateHold})
    if (*each) all.push_back(each->get());
  return all;
}

void FlowButton::OnAuthored() {  // only the button may play its animations
  for (AnimSequencer* each : states.All()) {
    if (each->Settings.Activation == UIAnimSequencerSettings::ActivationTriggers::Never) continue;
    each->Settings.Caching = each->Settings.Creation = UIAnimSequencerSettings::CachingTriggers::WithActivation;
    each->Settings.Activation = UIAnimSequencerSettings::ActivationTriggers::Never;
  }
}

void FlowButton::OnCreated() {
  Button::OnCreated();
  // Creation, with its reset, is finished for all of them before the first Prepare, so that no
  // such reset comes after it.
  for (AnimSequencer* each : states.All())
    if (!each->IsCreated()) each->Create(/*invokeReset=*/true);
  for (AnimSequencer* each : states.All()) each->Prepare();
}

void FlowButton::OnDisabled() {
  Button::OnDisabled();
  // Drops a pending click, so that it does not fire after the button was disabled.
  if (waitingFor) waitingFor->Settings.OnSequenceComplete.Remove({this, &FlowButton::OnWaitOver});
  currentState = waitingFor = nullptr;
  held.reset();
}

// ---- Appearance

void FlowButton::PlayState(const Ref<AnimSequencer>& sequencer) {
  if (currentState && currentState != sequencer) currentState->PlayBackwards(backwardsTimeScale);
  currentState = sequencer;
  if (currentState) currentState->PlayForward();
}

void FlowButton::ShowState(SelectionState state, bool instant) {
  Button::ShowState(state, instant);
  if (waitingFor) return;
  const bool isDisabled = state == SelectionState::Disabled;
  // When the button goes from Pressed back to normal, the last branch finds currentState set and
  // plays ClickHeld backwards.
  if (isDisabled && states.Disabled) PlayState(states.Disabled);
  else if (state == SelectionState::Pressed && states.ClickHeld) PlayState(states.ClickHeld);
  else if (!isDisabled && state != SelectionState::Pressed && currentState) PlayState(nullptr);
  SetAllActive(!isDisabled, states.ActiveWhileEnabled);
  SetAllActive(isDisabled, states.ActiveWhileDisabled);
}

// ---- Clicks

void FlowButton::OnPointerDown(PointerEvent& event) {
  if (clickOnTouchDown) {
    onClickDown.Invoke();
    PlayFromStart(states.ClickActivateDown);
    HandleClick(event);
  }
  if (clickOnTouchHold && !held) {
    // Copied, because the long press is completed in a later OnUpdate, after this call has
    // returned.
    held = event;
    heldFor = 0;
  }
  Button::OnPointerDown(event);
}

void FlowButton::OnUpdate() {
  // Time counts only while a press is held. With a duration of 1 and frames of 0.25 seconds the
  // fourth update goes on, and emptying held makes the press count once.
  if (!held || (heldFor += FrameClock::Current().DeltaTime()) < touchHoldDuration) return;
  PointerEvent event = *std::exchange(held, std::nullopt);
  onClickHeld.Invoke();
  PlayFromStart(states.ClickActivateHold);
  HandleClick(event);
}

void FlowButton::OnPointerUp(PointerEvent& event) {
  held.reset();  // the finger was lifted too early
  Button::OnPointerUp(event);
}

void FlowButton::OnPointerExit(PointerEvent& event) {
  Button::OnPointerExit(event);
  if (animateOnTouchExit && IsInteractable()) PlayState(nullptr);
}

void FlowButton::OnPointerClick(PointerEvent& event) {
  // In the other two modes the touch or the long press makes the click, so a release must not make
  // another.
  if (!clickOnTouchDown && !clickOnTouchHold) HandleClick(event);
}

void FlowButton::HandleClick(PointerEvent& event) {
  if (waitingFor || !InputIsOn()) return;
  if (!IsInteractable()) {
    onClickDisabled.Invoke();
    return PlayFromStart(states.ClickDisabled);
  }
  onClickImmediate.Invoke();
  if (waitForHeldAnim && states.ClickHeld && states.ClickHeld->IsPlaying()) {
    // A change of state may already have sent it backwards. It is turned round so that it reaches
    // its end before the click goes on.
    if (states.ClickHeld->IsPlayingBackwards()) states.ClickHeld->PlayForward();
    return ClickAfter(states.ClickHeld, &FlowButton::OnHeldAnimationDone);
  }
  // Also cleared, so that a later ShowState does not play it backwards.
  if (currentState) RestAtStart(*std::exchange(currentState, nullptr));
  PlayFromStart(states.ClickReleased);
  if (waitForReleasedAnim && states.ClickReleased && states.ClickReleased->IsPlaying())
    return ClickAfter(states.ClickReleased, &FlowButton::Click);
  Button::OnPointerClick(event);
}

void FlowButton::ClickAfter(const Ref<AnimSequencer>& sequencer, void (FlowButton::*then)()) {
  waitingFor = sequencer;
  afterWait = then;
  sequencer->Settings.OnSequenceComplete.Add({this, &FlowButton::OnWaitOver});
}

void FlowButton::OnWaitOver() {
  // Cleared before afterWait runs, since OnHeldAnimationDone may start a second wait and set it
  // again.
  const Ref<AnimSequencer> done = std::exchange(waitingFor, nullptr);
  if (!done) return;
  done->Settings.OnSequenceComplete.Remove({this, &FlowButton::OnWaitOver});
  (this->*afterWait)();
}

void FlowButton::OnHeldAnimationDone() {
  RestAtStart(*states.ClickHeld);
  PlayFromStart(states.ClickReleased);
  if (waitForReleasedAnim && states.ClickReleased && states.ClickReleased->IsPlaying())
    ClickAfter(states.ClickReleased, &FlowButton::Click);
  else OnClick.Dispatch();
}

void FlowButton::Click() {
  // The input may have been switched off while the animation played.
  if (InputIsOn()) OnClick.Dispatch();
}

}  // namespace lumaro
