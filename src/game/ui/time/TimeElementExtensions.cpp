#include "game/ui/time/TimeElementExtensions.h"

#include "engine/ui/Image.h"
#include "game/audio/NoxAudio.h"
#include "game/text/SwayText.h"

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

static void SetLabel(const Ref<SwayText>& label, std::string_view parameter, int amount) {
  if (!label) return;
  if (label->LocalisedKey().empty()) label->SetLoc(amount);
  else label->SetLoc(SwayLang::GetTranslator(label->LocalisedKey()).Bind(parameter, amount));
}

void TimeElementIndividualLabels::UpdateTime(TimeSpan timeSpan) {
  const TimeSpan left = std::max(timeSpan, TimeSpan());
  SetLabel(daysLabel, "days", left.Days());
  SetLabel(hoursLabel, "hours", left.Hours());
  SetLabel(minutesLabel, "minutes", left.Minutes());
  SetLabel(secondsLabel, "seconds", left.Seconds());
}

}  // namespace lumaro
