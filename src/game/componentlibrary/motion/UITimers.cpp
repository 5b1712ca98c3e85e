#include "game/componentlibrary/motion/UITimers.h"

#include "core/time/FrameClock.h"
#include "game/ui/motion/AnimSequencer.h"

namespace lumaro {

void UITimers::Update() { GlobalTimer += FrameClock::Current().DeltaTime(); }

void FlowMotionUITimerSetter::OnInjected() {
  if (!target) return;
  target->Settings.IsIndependentUpdate = true;
  target->Settings.OnSequenceStart.Add({this, [this] { sequenceRunning = true; }});
  target->Settings.OnSequenceComplete.Add({this, [this] { sequenceRunning = false; }});
  sequenceRunning = target->IsPlaying();  // the animation can start before this component is injected
}

// This runs after the tweens, so that they cannot change the position again before the frame is drawn.
void FlowMotionUITimerSetter::OnLateUpdate() {
  if (sequenceRunning && target && target->Enabled()) target->SetPosition(timers->GlobalTimer);
}

}  // namespace lumaro
