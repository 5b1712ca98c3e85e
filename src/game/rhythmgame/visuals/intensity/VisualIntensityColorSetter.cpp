#include "game/rhythmgame/visuals/intensity/VisualIntensityColorSetter.h"

#include "game/rhythmgame/scoring/GameStreakColors.h"

namespace lumaro {

void VisualIntensityColorSetter::Setup(const Colors& newColors, const Ref<VisualIntensityDefinition>& definition, IVisualIntensityColorSetterChangeListener* listener) {
  visualIntensityDefinition = definition;
  changeListener = listener;
  percentTweener.Reset();
  UpdateColors(newColors);
}

void VisualIntensityColorSetter::UpdateColors(const Colors& newColors) {
  colors = newColors;
  if (!percentTweener.Active()) Apply(currentPercentOfAlternativeColor);  // a running tween shows them in its next step
}

void VisualIntensityColorSetter::VisualIntensityChanged(int intensityLevel, bool instant) {
  if (!visualIntensityDefinition) return;
  const float percentage = visualIntensityDefinition->PercentageFor(intensityLevel);
  if (instant) {
    percentTweener.Reset();
    endPercentOfAlternativeColor = percentage;
    Apply(percentage);
  } else if (percentage != endPercentOfAlternativeColor) {
    endPercentOfAlternativeColor = percentage;
    percentTweener.TweenForSystemTime(currentPercentOfAlternativeColor, percentage, TIME_TO_TWEEN_INTENSITY_LEVEL, EaseKind::Linear);
  }
}

void VisualIntensityColorSetter::Apply(float percentage) {
  currentPercentOfAlternativeColor = percentage;
  if (!changeListener) return;
  changeListener->VisualIntensityColorSetterChanged(*this, GameStreakColors::Blend(colors.defaultA, colors.alternateA, percentage),
                                                    GameStreakColors::Blend(colors.defaultB, colors.alternateB, percentage));
}

}  // namespace lumaro
