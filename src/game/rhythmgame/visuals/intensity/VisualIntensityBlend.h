#pragma once
#include "game/rhythmgame/visuals/TimeBasedTweener.h"
#include "game/rhythmgame/visuals/intensity/VisualIntensityDefinition.h"

namespace lumaro {

// The base class for objects with two looks: a normal one and one for a high visual intensity. It fades between them.
// Its owner must pass on all changes of the visual intensity.
class VisualIntensityBlend : public Component, public ITimeBasedTweenerChangeListener {
 public:
  static constexpr float TIME_TO_TWEEN_INTENSITY_LEVEL = 0.5f;  // seconds
  void VisualIntensityChanged(int intensityLevel, bool instant);

  void OnUpdate() override { percentTweener.Tick(0); }
  void TimeBasedTweenerChanged(TimeBasedTweener&, float, float value) override { MoveTo(value); }
  void TimeBasedTweenerComplete(TimeBasedTweener&) override {}

 protected:
  void Begin(const Ref<VisualIntensityDefinition>& definition);  // stops a running fade at its current value
  // Does nothing if a running fade will call Apply anyway.
  void ShowNewLooks();
  virtual void Apply(float percentage) = 0;  // 0: the normal look, 1: the other one

 private:
  void MoveTo(float percentage);

  Ref<VisualIntensityDefinition> visualIntensityDefinition;
  float endPercentage = 0, currentPercentage = 0;
  TimeBasedTweener percentTweener{*this};

 public:
  using Authored = Fields<Component>;
};

}  // namespace lumaro
