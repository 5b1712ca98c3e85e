#pragma once
#include "game/rhythmgame/visuals/TimeBasedTweener.h"
#include "game/rhythmgame/visuals/intensity/VisualIntensityDefinition.h"

namespace lumaro {

// Something with two looks, its usual one and that of a song in full swing. It moves from one to the other as more goes
// on on the screen. Its owner passes on every change of the intensity that it hears of.
class VisualIntensityBlend : public Component, public ITimeBasedTweenerChangeListener {
 public:
  static constexpr float TIME_TO_TWEEN_INTENSITY_LEVEL = 0.5f;  // seconds
  void VisualIntensityChanged(int intensityLevel, bool instant);

  void OnUpdate() override { percentTweener.Tick(0); }
  void TimeBasedTweenerChanged(TimeBasedTweener&, float, float value) override { MoveTo(value); }
  void TimeBasedTweenerComplete(TimeBasedTweener&) override {}

 protected:
  void Begin(const Ref<VisualIntensityDefinition>& definition);  // a running change ends where it is
  void ShowNewLooks();                                           // unless a running change is about to
  virtual void Apply(float percentage) = 0;                      // 0 to 1: of the other look

 private:
  void MoveTo(float percentage);

  Ref<VisualIntensityDefinition> visualIntensityDefinition;
  float endPercentage = 0, currentPercentage = 0;
  TimeBasedTweener percentTweener{*this};

 public:
  using Authored = Fields<Component>;
};

}  // namespace lumaro
