#include "game/ui/widgets/TimeElementExtensions.h"

#include "engine/ui/Image.h"
#include "game/audio/NoxAudio.h"

namespace lumaro {

void TimeElementCircleFill::UpdateTime(TimeSpan timeSpan) {
  if (totalTime == TimeSpan()) totalTime = timeSpan;
  lastTimeSpan = timeSpan;
  fillImage->SetFillAmount(
      totalTime > TimeSpan() ? static_cast<float>(timeSpan.TotalSeconds() / totalTime.TotalSeconds()) : 0);
  if (colorSteps.empty()) return;
  const Color color = (CurrentStep() ? *CurrentStep() : colorSteps.back()).color;
  for (const Ref<Graphic>& target : colorTargets)
    if (target) target->SetTint(color);
}

const TimeElementCircleFill::TimeElementColorStep* TimeElementCircleFill::CurrentStep() const {
  for (const TimeElementColorStep& step : colorSteps)
    if (lastTimeSpan.TotalSeconds() < step.atSecondsLeft) return &step;
  return nullptr;
}

void TimeElementCircleFill::TriggerOnEnterAudio() {
  if (colorSteps.empty() || !audio) return;
  const TimeElementColorStep* step = CurrentStep();
  if (step && !step->onEnterAudioEventId.empty()) audio->PostEvent(step->onEnterAudioEventId, Owner().get());
  if (!onEnterAudioEventId.empty()) audio->PostEvent(onEnterAudioEventId, Owner().get());
}

}  // namespace lumaro
