#pragma once
#include "game/rhythmgame/notes/HeldInteraction.h"
#include "game/rhythmgame/notes/SwitchHoldSpline.h"

namespace lumaro {

// A held note that moves between lanes. The finger must follow it. The judgement of its start and its beats depends on
// the finger's distance from the path, not on the time.
// At first, the drawn path starts at the finger. After the first judgement of A or better, it starts at the perfect
// line.
class BaseSwitchHoldInteraction : public HeldInteraction {
 public:
  // Where to light up the lane under the finger. Positions are relative to the centre of the track.
  struct FeedbackLaneOffsetData {
    float FixedWidthPosition = 0;
    float StretchyPosition = 0;  // the centre of the area from the path to the finger
    float StretchyScale = 1;     // in lanes
  };

  void Setup(const InteractionSetup& setup) override;
  void Reset() override;
  void TickVisual(double songTime) override;
  void TakeTouch(TouchInput* touch, double songTime, double songTimeOfTouchPoint) override;
  void OnDragUpdate(TouchInput* touch, double songTime) override;

  FeedbackLaneOffsetData CalculateLaneOffsetAtTime(double songTime) const;
  const SwitchHoldSpline& InteractionSpline() const { return interactionSpline; }
  // The path time at which the drawn path starts. -100: not touched.
  double TouchSplineTime() const { return touchSplineTime; }
  bool SplineIsStatic() const;  // true if the drawn path never follows the finger
  bool IsCheating() const { return touchFingerId == GetCheatFingerId(); }
  lumaro::ScoreType ScoreType() const override { return lastScoreType; }  // of the finger's latest position
  int GetLastLaneIndex() const override;

 protected:
  double LastInputSongTime() const { return lastInputSongTime; }
  float SideOfPathAt(double songTime) const;  // the path's distance from the centre of its first lane, in world units
  void JudgePosition(double songTime);
  void HandleStartMissed(double songTime);
  void LeavePathAtFinger();  // used when the note ends
  void ReportBeat(int beat, double songTime, double timeOfComplete) override;

 private:
  void FollowTouch(const TouchInput& touch, double songTime);
  void SetLastScoreType(lumaro::ScoreType type);

  SwitchHoldSpline interactionSpline{*this};
  double touchSplineTime = SwitchHoldSpline::NotTouched;
  Vec2 lastTouchScreenPos;
  double lastInputSongTime = 0;  // the time of the last touch event
  bool perfectLockAchieved = false;
  lumaro::ScoreType lastScoreType{};
};

}  // namespace lumaro
