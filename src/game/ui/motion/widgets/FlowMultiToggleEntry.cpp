#include "game/ui/motion/widgets/FlowMultiToggleEntry.h"

#include "game/app/GameObjectUtils.h"

namespace lumaro {

void VisibleObjects::Forget(const std::vector<Ref<SceneObject>>& objects) {
  for (auto& object : objects)
    if (object) counts[object->InstanceId()] = 0;
}

void VisibleObjects::Count(const std::vector<Ref<SceneObject>>& objects, int change) {
  for (auto& object : objects)
    if (object) object->SetActive((counts[object->InstanceId()] += change) > 0);
}

void FlowMultiToggleEntry::Initialise(const Ref<VisibleObjects>& shared) {
  objects = shared;
  if (sequencer && !sequencer->IsCreated()) {
    sequencer->Create();
    // from the middle, StandStill can reach both ends and apply all steps on the way
    sequencer->SetPosition(sequencer->Duration() / 2);
  }
  OnEnable();
}

void FlowMultiToggleEntry::OnEnable() {
  if (!objects) return;
  isChanging = holdsOn = holdsOff = false;
  objects->Forget(activeWhileOn);
  objects->Forget(activeWhileOff);
  StandStill();
}

void FlowMultiToggleEntry::StandStill() const {
  if (!sequencer) return;
  sequencer->Pause();
  sequencer->SetPosition(isOn ? sequencer->Duration() : 0);
}

void FlowMultiToggleEntry::Show() {
  if (!objects) return;
  currentOn = isOn;
  isChanging = false;
  // Count is called for both lists, because an object can be in the lists of several states.
  objects->Count(activeWhileOn, isOn - std::exchange(holdsOn, isOn));
  objects->Count(activeWhileOff, !isOn - std::exchange(holdsOff, !isOn));
}

void FlowMultiToggleEntry::ShowBoth() const {
  SetAllActive(true, activeWhileOn);
  SetAllActive(true, activeWhileOff);
}

void FlowMultiToggleEntry::ShowAtOnce() {
  StandStill();
  Show();
}

void FlowMultiToggleEntry::Update() {
  if (!objects) return;
  if (!sequencer) {
    if (isOn != currentOn) Show();
    return;
  }
  if (isOn == currentOn) {
    if (isChanging && (isOn ? sequencer->IsAtEnd() : sequencer->IsAtStart())) Show();
    return;
  }
  if (isOn ? skipForwardsAnim : skipBackwardsAnim) StandStill();
  else if (isOn) sequencer->PlayForward(forwardsTimeScale);
  else sequencer->PlayBackwards(backwardsTimeScale);
  currentOn = isOn;
  isChanging = true;
  ShowBoth();
}

void FlowMultiToggleEntry::Validate() {
  if (!sequencer) return;
  sequencer->Settings.Creation = UIAnimSequencerSettings::CachingTriggers::OnAwake;
  sequencer->Settings.Activation = UIAnimSequencerSettings::ActivationTriggers::Never;
}

}  // namespace lumaro
