#include "game/componentlibrary/motion/FlowToggle.h"

namespace lumaro {

void FlowToggle::OnAuthored() {  // only the toggle may play its animations
  for (AnimSequencer* each : {states.Selected.get(), states.Disabled.get(), states.Pressed.get()}) {
    if (!each) continue;
    each->Settings.Creation = UIAnimSequencerSettings::CachingTriggers::OnAwake;
    each->Settings.Activation = UIAnimSequencerSettings::ActivationTriggers::Never;
  }
}

void FlowToggle::Setup(FlowMultiToggleEntry& state, const Ref<AnimSequencer>& sequencer,
                       const std::vector<Ref<SceneObject>>& on, const std::vector<Ref<SceneObject>>& off) {
  state.sequencer = sequencer;
  state.activeWhileOn = on;
  state.activeWhileOff = off;
  state.forwardsTimeScale = forwardsTimeScale;
  state.backwardsTimeScale = backwardsTimeScale;
  state.Initialise(objects);
}

void FlowToggle::OnEnabled() {
  Toggle::OnEnabled();
  if (states.Pressed && !states.Pressed->IsCreated()) states.Pressed->Create(/*invokeReset=*/true);
  selected->SetIsOn(IsOn());
  disabled->SetIsOn(!IsInteractable());
  Setup(*selected, states.Selected, activeWhileOn, activeWhileOff);
  Setup(*disabled, states.Disabled, activeWhileDisabled, activeWhileEnabled);
  selected->OnPostEnable();
  disabled->OnPostEnable();
}

void FlowToggle::OnLateUpdate() {
  disabled->SetIsOn(!IsInteractable());
  disabled->Update();
  selected->SetIsOn(IsOn());
  selected->Update();
}

void FlowToggle::OnPointerDown(PointerEvent& event) {
  if (!std::exchange(isPressed, true) && states.Pressed) states.Pressed->PlayFromStart();
  Toggle::OnPointerDown(event);
}

void FlowToggle::OnPointerUp(PointerEvent& event) {
  if (std::exchange(isPressed, false) && states.Pressed) states.Pressed->Rewind();
  Toggle::OnPointerUp(event);
}

void FlowToggle::OnPointerClick(PointerEvent& event) {
  Toggle::OnPointerClick(event);
  OnClick.Invoke();
}

}  // namespace lumaro
