#pragma once
#include "game/rhythmgame/visuals/TimeBasedTweener.h"
#include "game/rhythmgame/visuals/intensity/VisualIntensityDefinition.h"

namespace lumaro {

class VisualIntensityColorSetter;

class IVisualIntensityColorSetterChangeListener {
 public:
  virtual void VisualIntensityColorSetterChanged(VisualIntensityColorSetter& visualIntensityColorSetter, Color newColorA, Color newColorB) = 0;

 protected:
  ~IVisualIntensityColorSetterChangeListener() = default;
};

// Blends a pair of colours towards another pair as more goes on on the screen, and tells its listener. The listener passes
// on every change of the intensity that it hears of.
class VisualIntensityColorSetter final : public Component, public ITimeBasedTweenerChangeListener {
 public:
  static constexpr float TIME_TO_TWEEN_INTENSITY_LEVEL = 0.5f;  // seconds
  struct Colors { Color defaultA, defaultB, alternateA, alternateB; };

  void Setup(const Colors& colors, const Ref<VisualIntensityDefinition>& definition, IVisualIntensityColorSetterChangeListener* listener);
  void UpdateColors(const Colors& colors);
  void VisualIntensityChanged(int intensityLevel, bool instant);

  void OnUpdate() override { percentTweener.Tick(0); }
  void TimeBasedTweenerChanged(TimeBasedTweener&, float, float value) override { Apply(value); }
  void TimeBasedTweenerComplete(TimeBasedTweener&) override {}

 private:
  void Apply(float percentage);

  Colors colors;
  Ref<VisualIntensityDefinition> visualIntensityDefinition;
  Weak<IVisualIntensityColorSetterChangeListener> changeListener;
  float endPercentOfAlternativeColor = 0, currentPercentOfAlternativeColor = 0;
  TimeBasedTweener percentTweener{*this};

 public:
  using Authored = Fields<Component>;
};

}  // namespace lumaro
