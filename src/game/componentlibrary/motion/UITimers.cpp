#include "game/componentlibrary/motion/UITimers.h"

#include "core/time/FrameClock.h"
#include "game/ui/motion/AnimSequencer.h"

namespace lumaro {

void UITimers::Update() { GlobalTimer += FrameClock::Current().DeltaTime(); }

void FlowMotionUITimerSetter::OnInjected() {
  if (!target) return;
  target->Settings.IsIndependentUpdate = true;
  target->Settings.OnSequenceStart.Add({this, &FlowMotionUITimerSetter::HandleSequenceStart});
  target->Settings.OnSequenceComplete.Add({this, &FlowMotionUITimerSetter::HandleSequenceEnd});
  sequenceRunning = target->IsPlaying();  // the animation can start before this component is injected
}

void FlowMotionUITimerSetter::HandleSequenceStart() {
  sequenceRunning = true;
  ApplyTime();
}

void FlowMotionUITimerSetter::HandleSequenceEnd() {
  sequenceRunning = false;
  ApplyTime();
}

// This runs after the tweens, so that they cannot change the position again before the frame is drawn.
void FlowMotionUITimerSetter::OnLateUpdate() {
  if (sequenceRunning) ApplyTime();
}

void FlowMotionUITimerSetter::ApplyTime() {
  if (target && target->Enabled()) target->SetPosition(timers->GlobalTimer);
}

}  // namespace lumaro
