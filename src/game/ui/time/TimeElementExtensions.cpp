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
  if (colorSteps.empty()) return;
  if (const TimeElementColorStep* step = CurrentStep()) Post(step->onEnterAudioEventId);
  Post(onEnterAudioEventId);
}

void TimeElementCircleFill::Post(std::uint32_t audioEventId) {
  if (audioEventId != 0 && audio && audioConfig)
    audio->PostAudioEvent(audioConfig->GetAudioEventById(audioEventId), 0, {}, Owner().get());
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
