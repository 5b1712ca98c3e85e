#pragma once
#include "game/rhythmgame/notes/BaseSwitchHoldInteraction.h"
#include "game/rhythmgame/notes/ClosingFlick.h"

namespace lumaro {

// A held note that changes lanes and ends with a flick.
class SwitchHoldFlickInteraction final : public BaseSwitchHoldInteraction {
 public:
  void Setup(const InteractionSetup& setup) override;
  void Reset() override;
  void TickLogic(double songTime) override;
  void TakeTouch(TouchInput* touch, double songTime, double songTimeOfTouchPoint) override;
  void OnDragUpdate(TouchInput* touch, double songTime) override;
  void OnDragEnd(TouchInput* touch, double songTime) override;
  void OnTouchEnd(TouchInput* touch, double songTime) override;

  void SetSwitchHoldFlickStartScore(int points, lumaro::ScoreType, int rawPoints) { SetStartScore(points, rawPoints); }
  void SetSwitchHoldFlickFlickScore(int points, int rawPoints) {
    flickScore = points;
    rawFlickScore = rawPoints;
  }
  int Score() const override { return StartScore() + flickScore + RawIntermediateBeatsScore(); }
  int RawFlickScore() const { return rawFlickScore; }
  std::vector<ScorePoint> GetScorePoints() const override;
  lumaro::FlickDirection FlickDirection() const { return closingFlick.Flick().FlickDirection; }
  float FlickAngleInDegrees() const { return closingFlick.Flick().AngleInDegrees; }

 protected:
  void StartComplete(double songTime, lumaro::ScoreType scoreType) override;
  void StartFailed(double songTime) override;
  void ScoringBeatComplete(int beat, double timeOfComplete, lumaro::ScoreType scoreType) override;
  void IntermediateBeatFailed(int beat, double timeOfFail) override;
  void HapticBeatComplete(int beat, double timeOfComplete) override;

 private:
  float ShareThatFollowsPath(const TouchInput& touch, double fromSongTime, double songTime) const;
  void HandleFlickComplete(double songTime);
  void HandleFlickFail(double songTime);

  ClosingFlick closingFlick{"SwitchHoldFlick"};
  int flickScore = 0, rawFlickScore = 0;
};

}  // namespace lumaro
