#include "game/ui/motion/AnimSequencerStep.h"

#include "game/ui/motion/AnimSequencer.h"
#include "game/ui/motion/UIAnimAction.h"

namespace lumaro {

void AnimSequencerStep::Initialise(AnimSequencer& owner) {
  sequencer = &owner;
  for (auto& action : actions) action->Initialise(*this);
}

void AnimSequencerStep::Cache(ObjectActionMap& resetMap) {
  TargetTransform = TransformHelper(Target ? Target->Transform() : nullptr);
  for (auto& action : actions) action->Cache(resetMap);
}

void AnimSequencerStep::Prepare(ObjectActionMap& preparationMap) {
  for (auto& action : actions) action->Prepare(preparationMap);
}

float AnimSequencerStep::UpdateTiming(float& runningTime, float& stride) {
  if (Flow == FlowTypes::Append) {
    runningTime += stride;
    stride = 0;
  }
  const float length = Delay + Duration * static_cast<float>(LoopSettings.FiniteCount());
  if (Flow != FlowTypes::Independent) stride = std::max(stride, length);
  time = Flow == FlowTypes::Independent ? 0 : runningTime;
  return length;
}

void AnimSequencerStep::Perform(Sequence& sequence, float& runningTime, float& stride) {
  UpdateTiming(runningTime, stride);
  for (auto& action : actions) {
    action->Perform(time, sequence);
    TellStartAndEnd(*action, time, sequence);
  }
}

void AnimSequencerStep::TellStartAndEnd(Object& listener, float at, Sequence& sequence) const {
  at += Delay;
  if (auto* start = As<ICustomActionStartAction>(&listener))
    sequence.InsertCallback(at, {start, &ICustomActionStartAction::StartAction}, CallbackKind::Event);
  if (auto* complete = As<ICustomActionCompleteAction>(&listener))
    sequence.InsertCallback(at + Duration * static_cast<float>(LoopSettings.FiniteCount()),
                            {complete, &ICustomActionCompleteAction::CompleteAction}, CallbackKind::Event);
}

void AnimSequencerStep::OnDestroy() {
  for (auto& action : actions) action->OnDestroy();
}

}  // namespace lumaro
