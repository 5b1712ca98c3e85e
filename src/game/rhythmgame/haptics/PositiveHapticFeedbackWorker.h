#pragma once
#include "game/rhythmgame/haptics/HapticFeedback.h"
#include "game/rhythmgame/haptics/iHapticFeedbackWorker.h"

namespace lumaro {

// Rewards good timing. A miss is not felt.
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
  void GatedLight();  // not right after another: many notes would blur into one long buzz
  void ByProximity(ScoreType score);
  void Direct(HapticFeedback::SingleHapticType type);

  Inject<HapticFeedback> hapticFeedback;
  bool hapticsEnabled = false;
  float lastHapticTime = 0;  // seconds
};

}  // namespace lumaro
