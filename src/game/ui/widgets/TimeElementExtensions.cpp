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
  if (colorSteps.empty()) return;
  if (const TimeElementColorStep* step = CurrentStep()) Post(step->onEnterAudioEventId);
  Post(onEnterAudioEventId);
}

void TimeElementCircleFill::Post(RowId audioEventId) {
  if (audioEventId && audio && audioConfig)
    audio->PostAudioEvent(audioConfig->GetAudioEventById(audioEventId), 0, {}, Owner().get());
}

}  // namespace lumaro
