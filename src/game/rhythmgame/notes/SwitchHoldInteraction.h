#pragma once
#include "game/rhythmgame/notes/BaseSwitchHoldInteraction.h"

namespace lumaro {

// A held note that changes lanes. It ends when the finger is lifted, or at its end.
class SwitchHoldInteraction final : public BaseSwitchHoldInteraction {
 public:
  void TickLogic(double songTime) override;
  void OnTouchEnd(TouchInput* touch, double songTime) override;

  void SetHoldStartScore(int points, lumaro::ScoreType, int rawPoints) { SetStartScore(points, rawPoints); }
  int Score() const override { return StartScore() + RawIntermediateBeatsScore(); }
  double AutoEndTime() const { return info.EndExecuteTime; }

 protected:
  void StartComplete(double songTime, lumaro::ScoreType scoreType) override;
  void StartFailed(double songTime) override;
  void ScoringBeatComplete(int beat, double timeOfComplete, lumaro::ScoreType scoreType) override;
  void IntermediateBeatFailed(int beat, double timeOfFail) override;
  void HapticBeatComplete(int beat, double timeOfComplete) override;

 private:
  void HandleTouchEnd(double songTime, bool forcedEnd);
};

}  // namespace lumaro
