#include "game/ui/motion/widgets/FlowTransition.h"

#include "engine/tween/Tweens.h"

namespace lumaro {

void FlowTransition::OnCreated() {
  if (LacksParts()) {
    const std::string_view what = transitionType == TransitionTypes::FlowChain ? "FlowChain" : "FlowMotion";
    const std::string_view solo = transitionType == TransitionTypes::FlowMotionYoyo ? " solo" : "";
    Logger::WarnCh(
        "UI", Concat("No ", what, " set for ", Name(), solo, " transition. Reverting TransitionType to None."));
    transitionType = TransitionTypes::None;
  }
  if (!autoCreate) return;
  if (transitionType == TransitionTypes::FlowMotionYoyo) transition->Create(/*invokeReset=*/true);
  if (transitionType != TransitionTypes::FlowMotion) return;
  transitionIn->Create(/*invokeReset=*/true);
  transitionOut->Create(/*invokeReset=*/true);
}

bool FlowTransition::LacksParts() const {
  switch (transitionType) {
    case TransitionTypes::FlowMotion: return !transitionIn || !transitionOut;
    case TransitionTypes::FlowMotionYoyo: return !transition;
    case TransitionTypes::FlowChain: return !chainIn || !chainOut;
    default: return false;
  }
}

void FlowTransition::SetActive(bool active) {
  if (isActive == active) return;
  active ? TransitionIn() : TransitionOut();
}

void FlowTransition::SuspendInput(bool suspended) {
  if (suspendInputDuringTransition && canvasGroup) canvasGroup->interactable = !suspended;
}

void FlowTransition::Begin(bool shown) {
  StopWaiting();  // ends a transition in the other direction
  isActive = shown;
  isTransitionActive = true;
  SuspendInput(true);
}

void FlowTransition::TransitionIn() {
  if (isActivating) return;
  Begin(/*shown=*/true);
  isActivating = true;
  Owner()->SetActive(true);
  isActivating = false;
  const Callback<> arrived{this, &FlowTransition::OnArrived};
  switch (transitionType) {
    case TransitionTypes::None: return OnTransitionInComplete();
    case TransitionTypes::Fade: return Fade(0, 1, fadeInDuration);
    case TransitionTypes::FlowMotion:
      transitionOut->Skip();
      transitionIn->Settings.OnSequenceComplete.Add(arrived);
      return transitionIn->PlayFromStart();
    case TransitionTypes::FlowMotionYoyo:
      if (transition->IsPlaying()) transition->Rewind();
      transition->Settings.OnSequenceComplete.Add(arrived);
      return transition->PlayForward();
    case TransitionTypes::FlowChain: chainIn->onFinish.Add(arrived); return chainIn->Play();
  }
}

void FlowTransition::TransitionOut() {
  Begin(/*shown=*/false);
  const Callback<> arrived{this, &FlowTransition::OnArrived};
  switch (transitionType) {
    case TransitionTypes::None: return OnTransitionOutComplete();
    case TransitionTypes::Fade: return Fade(canvasGroup ? canvasGroup->Alpha() : 0, 0, fadeOutDuration);
    case TransitionTypes::FlowMotion:
      transitionIn->Skip();
      transitionOut->Settings.OnSequenceComplete.Add(arrived);
      return transitionOut->PlayFromStart();
    case TransitionTypes::FlowMotionYoyo:
      transition->Skip();
      transition->Settings.OnSequenceRewind.Add(arrived);
      return transition->PlayBackwards();
    case TransitionTypes::FlowChain: chainOut->onFinish.Add(arrived); return chainOut->Play();
  }
}

void FlowTransition::Fade(float from, float to, float seconds) {
  if (!canvasGroup) return OnArrived();
  canvasGroup->SetAlpha(from);
  fade = FadeTo(*canvasGroup, to, seconds);
  fade.OnComplete().Add(this, &FlowTransition::OnArrived);
}

// Must be called before an animation starts, because skipping or rewinding the other animation also fires its event.
void FlowTransition::StopWaiting() {
  const Callback<> arrived{this, &FlowTransition::OnArrived};
  fade.Kill();
  for (auto& each : {transitionIn, transitionOut, transition}) {
    if (!each) continue;
    each->Settings.OnSequenceComplete.Remove(arrived);
    each->Settings.OnSequenceRewind.Remove(arrived);
  }
  for (auto& each : {chainIn, chainOut})
    if (each) each->onFinish.Remove(arrived);
}

void FlowTransition::OnTransitionInComplete() {
  StopWaiting();
  isTransitionActive = false;
  SuspendInput(false);
  transitionInComplete.Invoke();
}

void FlowTransition::OnTransitionOutComplete() {
  StopWaiting();
  isTransitionActive = false;
  transitionOutComplete.Invoke();
  SuspendInput(false);
  Owner()->SetActive(false);
}

}  // namespace lumaro
