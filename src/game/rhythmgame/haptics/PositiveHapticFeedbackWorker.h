#pragma once
#include "game/rhythmgame/haptics/HapticFeedback.h"
#include "game/rhythmgame/haptics/iHapticFeedbackWorker.h"

namespace lumaro {

// Vibrates for well-timed notes. It does not vibrate for misses.
class PositiveHapticFeedbackWorker final : public Object, public iHapticFeedbackWorker {
 public:
  void Setup(bool enabled) override { hapticsEnabled = enabled; }
  void Reset() override {}
  void SetHapticsEnabled(bool enabled) override { hapticsEnabled = enabled; }
  void TapInteractionTapped(TapInteraction& note, ScoreType score, float) override;
  void FlickInteractionFlicked(FlickInteraction&, ScoreType score, float) override { LightIfGood(score); }
  void HoldInteractionStart(HoldInteraction&, ScoreType score, float) override { LightIfGood(score); }
  void HoldInteractionEnd(HoldInteraction&) override {}
  void SwitchHoldInteractionStart(SwitchHoldInteraction&, ScoreType score, float) override { LightIfGood(score); }
  void SwitchHoldInteractionUpdate(SwitchHoldInteraction&, ScoreType score, float) override { ByProximity(score); }
  void SwitchHoldInteractionEnd(SwitchHoldInteraction&) override {}
  void SwitchHoldFlickInteractionStart(SwitchHoldFlickInteraction&, ScoreType score, float) override {
    LightIfGood(score);
  }
  void SwitchHoldFlickInteractionUpdate(SwitchHoldFlickInteraction&, ScoreType score, float) override {
    ByProximity(score);
  }
  void SwitchHoldFlickInteractionEnd(SwitchHoldFlickInteraction&) override {}
  void HoldFlickInteractionStart(HoldFlickInteraction&, ScoreType score, float) override { LightIfGood(score); }
  void HoldFlickInteractionFlicked(HoldFlickInteraction&, ScoreType score, float) override { LightIfGood(score); }
  void InteractionMissed(Interaction&) override {}
  void InteractionReset(Interaction&) override {}
  void MissedAllInteractions() override {}
  void SwitchHoldHapticBeatHit() override { GatedLight(); }
  void SwitchHoldFlickInteractionFlicked(SwitchHoldFlickInteraction&, ScoreType score, float) override {
    LightIfGood(score);
  }
  void HoldHapticBeatHit() override { GatedLight(); }

 private:
  void LightIfGood(ScoreType score);
  void GatedLight();  // skips vibrations that follow each other too closely; they would feel like a single long one
  void ByProximity(ScoreType score);
  void Direct(HapticFeedback::SingleHapticType type);

  Inject<HapticFeedback> hapticFeedback;
  bool hapticsEnabled = false;
  float lastHapticTime = 0;  // seconds
};

}  // namespace lumaro
