#include "game/rhythmgame/visuals/intensity/VisualIntensityBlend.h"

namespace lumaro {

void VisualIntensityBlend::Begin(const Ref<VisualIntensityDefinition>& definition) {
  visualIntensityDefinition = definition;
  percentTweener.Reset();
}

void VisualIntensityBlend::ShowNewLooks() {
  if (!percentTweener.Active()) Apply(currentPercentage);
}

void VisualIntensityBlend::VisualIntensityChanged(int intensityLevel, bool instant) {
  if (!visualIntensityDefinition) return;
  const float percentage = visualIntensityDefinition->PercentageFor(intensityLevel);
  if (instant) {
    percentTweener.Reset();
    endPercentage = percentage;
    MoveTo(percentage);
  } else if (percentage != endPercentage) {
    endPercentage = percentage;
    percentTweener.TweenForSystemTime(currentPercentage, percentage, TIME_TO_TWEEN_INTENSITY_LEVEL, EaseKind::Linear);
  }
}

void VisualIntensityBlend::MoveTo(float percentage) {
  currentPercentage = percentage;
  Apply(percentage);
}

}  // namespace lumaro
