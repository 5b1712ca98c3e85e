#pragma once
#include "game/rhythmgame/notes/HeldInteraction.h"
#include "game/rhythmgame/notes/SwitchHoldSpline.h"

namespace lumaro {

// A held note whose tile travels between lanes; the finger slides with it. Its start and its beats are judged by the
// finger's distance from the path, not by time.
// Until the finger has once been judged A or better, the path that is drawn begins at the finger; from then on it is
// locked to the perfect line.
class BaseSwitchHoldInteraction : public HeldInteraction {
 public:
  // Where the lane under the finger lights up, as offsets from the track's middle.
  struct FeedbackLaneOffsetData {
    float FixedWidthPosition = 0;
    float StretchyPosition = 0;  // reaches from the path to the finger
    float StretchyScale = 1;     // in lanes
  };

  void Setup(const InteractionSetup& setup) override;
  void Reset() override;
  void TickVisual(double songTime) override;
  void TakeTouch(TouchInput* touch, double songTime, double songTimeOfTouchPoint) override;
  void OnDragUpdate(TouchInput* touch, double songTime) override;

  FeedbackLaneOffsetData CalculateLaneOffsetAtTime(double songTime) const;
  const SwitchHoldSpline& InteractionSpline() const { return interactionSpline; }
  // path time at which the drawn path begins; -100: not touched
  double TouchSplineTime() const { return touchSplineTime; }
  bool SplineIsStatic() const;  // the drawn path never follows the finger
  bool IsCheating() const { return touchFingerId == GetCheatFingerId(); }
  lumaro::ScoreType ScoreType() const override { return lastScoreType; }
  lumaro::ScoreType LastScoreType() const { return lastScoreType; }  // the latest judgement of the finger's place
  lumaro::ScoreType HoldStartScoreType() const { return holdStartScoreType; }
  int RawStartScore() const { return rawHoldStartScore; }
  int GetLastLaneIndex() const override;

  using HeldInteraction::SetIntermediateBeatScore;
  void SetIntermediateBeatScore(int index, int points, lumaro::ScoreType type) {
    SetIntermediateBeatScore(index, points);
  }

 protected:
  double LastInputSongTime() const { return lastInputSongTime; }
  virtual void StartComplete(double songTime, lumaro::ScoreType scoreType) = 0;
  virtual void StartFailed(double songTime) = 0;
  virtual void ScoringBeatComplete(int beat, double timeOfComplete, lumaro::ScoreType scoreType) = 0;

  float SideOfPathAt(double songTime) const;  // world units from the middle of its first lane
  void JudgePosition(double songTime);
  void HandleStartMissed(double songTime);
  void LeavePathAtFinger();  // as it is when the note is over
  void SetStartScore(int points, int rawPoints) {
    holdStartScore = points;
    rawHoldStartScore = rawPoints;
  }
  int StartScore() const override { return holdStartScore; }
  void IntermediateBeatComplete(int beat, double songTime, double timeOfComplete) override;

 private:
  void FollowTouch(const TouchInput& touch, double songTime);
  void SetLastScoreType(lumaro::ScoreType type);

  SwitchHoldSpline interactionSpline{*this};
  double touchSplineTime = SwitchHoldSpline::NotTouched;
  Vec2 lastTouchScreenPos;
  double lastInputSongTime = 0;  // when the finger was there
  bool perfectLockAchieved = false;
  int holdStartScore = 0, rawHoldStartScore = 0;
  lumaro::ScoreType holdStartScoreType{}, lastScoreType{};
};

}  // namespace lumaro
