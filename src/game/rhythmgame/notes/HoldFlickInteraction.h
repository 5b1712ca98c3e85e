#pragma once
#include "game/rhythmgame/notes/ClosingFlick.h"
#include "game/rhythmgame/notes/HeldInteraction.h"

namespace lumaro {

// A held note that ends with a flick.
class HoldFlickInteraction final : public HeldInteraction {
 public:
  void Setup(const InteractionSetup& setup) override;
  void Reset() override;
  void TickLogic(double songTime) override;
  void TakeTouch(TouchInput* touch, double songTime, double songTimeOfTouchPoint) override;
  void OnDragUpdate(TouchInput* touch, double songTime) override;
  void OnDragEnd(TouchInput* touch, double songTime) override;
  void OnTouchEnd(TouchInput* touch, double songTime) override;

  void SetHoldFlickStartScore(int points, lumaro::ScoreType type) {
    holdFlickStartScore = points;
    holdFlickStartScoreType = type;
  }
  void SetHoldFlickFlickScore(int points) { holdFlickFlickScore = points; }
  int Score() const override { return holdFlickStartScore + holdFlickFlickScore + RawIntermediateBeatsScore(); }
  lumaro::ScoreType ScoreType() const override { return holdFlickStartScoreType; }
  std::vector<ScorePoint> GetScorePoints() const override;
  lumaro::FlickDirection FlickDirection() const { return closingFlick.Flick().FlickDirection; }
  float FlickAngleInDegrees() const { return closingFlick.Flick().AngleInDegrees; }

 protected:
  int StartScore() const override { return holdFlickStartScore; }
  void IntermediateBeatComplete(int beat, double songTime, double timeOfComplete) override;
  void IntermediateBeatFailed(int beat, double timeOfFail) override;
  void HapticBeatComplete(int beat, double timeOfComplete) override;

 private:
  void HandleFlickComplete(double songTime);
  void HandleFlickFail(double songTime);
  void HandleFailedWithoutInteraction(double songTime);

  ClosingFlick closingFlick{"HoldFlick"};
  int holdFlickStartScore = 0, holdFlickFlickScore = 0;
  lumaro::ScoreType holdFlickStartScoreType{};
};

}  // namespace lumaro
