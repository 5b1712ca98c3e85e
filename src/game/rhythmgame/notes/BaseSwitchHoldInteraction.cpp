/*
 * Follows a finger along a path that changes lanes and turns its distance from that path into
 * judgements. Touches and drags go through FollowTouch, which stores the screen position and the
 * path time. Beats are judged later from that stored position, so a finger that rests and sends no
 * new event is still judged at the right song time. SetLastScoreType can set the perfect lock,
 * which then holds until Reset and makes the drawn path start at the song time instead of at the
 * finger.
 */
#include "game/rhythmgame/notes/BaseSwitchHoldInteraction.h"

#include "core/text/Decimals.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/notes/InteractionUtils.h"
#include "game/rhythmgame/notes/InteractionVisual.h"
#include "game/rhythmgame/notes/TouchInput.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"
#include "logic/beatmaps/InteractionDataExtensions.h"
#include "model/config/scoring.h"

namespace lumaro {

void BaseSwitchHoldInteraction::Setup(const InteractionSetup& setup) {
  HeldInteraction::Setup(setup);
  interactionSpline.Setup();
}

void BaseSwitchHoldInteraction::Reset() {
  HeldInteraction::Reset();
  touchSplineTime = SwitchHoldSpline::NotTouched;
  lastScoreType = {};
  perfectLockAchieved = false;
  interactionSpline.ResetActiveSpine();
}

bool BaseSwitchHoldInteraction::SplineIsStatic() const { return gameInteractionData->UseBasicSwitchHoldVisuals(); }

int BaseSwitchHoldInteraction::GetLastLaneIndex() const { return logic::GetLastPoint(*info.Data)->Lane - 1; }

void BaseSwitchHoldInteraction::TickVisual(double songTime) {
  // With the lock, the start moves on in each frame, even if no drag event arrives. It must be set
  // before the path is generated below, or the drawing would lag one frame behind.
  if (perfectLockAchieved) touchSplineTime = interactionSpline.CalculateSplineTimeFromSongTime(songTime);
  if (isTouching && !SplineIsStatic()) interactionSpline.GenerateActiveSpline(touchSplineTime);
  HeldInteraction::TickVisual(songTime);
}

void BaseSwitchHoldInteraction::TakeTouch(TouchInput* touch, double songTime, double songTimeOfTouchPoint) {
  // The score is taken first but stored only after FollowTouch. On a fresh note the lock is
  // therefore still open in FollowTouch, and the path starts at the finger even if this touch is
  // an A.
  lumaro::ScoreType scoreType =
      interactionSpline.CalculateProximityscoreFromScreenPosition(songTime, touch->LastPosition.xy());
  FollowTouch(*touch, songTime);
  BeginTouch(*touch);
  Report(NoteMoment::Start, songTime, /*beat=*/0, scoreType);
  SetLastScoreType(scoreType);
  if (HasVisual()) Visual()->OnHold(songTime, songTime - songTimeOfTouchPoint);
  SkipExpiredBeats(songTime);
}

void BaseSwitchHoldInteraction::OnDragUpdate(TouchInput* touch, double songTime) { FollowTouch(*touch, songTime); }

void BaseSwitchHoldInteraction::FollowTouch(const TouchInput& touch, double songTime) {
  lastTouchScreenPos = touch.LastPosition.xy();
  lastInputSongTime = songTime;
  double timeOnPath = interactionSpline.CalculateSplineTimeFromSongTime(songTime);
  // At a path time of 0 or less the lock does not apply yet, and the finger's position sets the
  // start.
  if (perfectLockAchieved && timeOnPath > 0) touchSplineTime = timeOnPath;
  else
    touchSplineTime = interactionSpline.CalculateSplineTimeFromSplinePosition(
        interactionSpline.CalculateSplinePositionFromCameraPosition(touch.LastPosition, songTime));
}

void BaseSwitchHoldInteraction::SetLastScoreType(lumaro::ScoreType type) {
  lastScoreType = type;
  // The lock is only ever set here, so a later, worse judgement does not take it away.
  if (type == lumaro::ScoreType::A || type == lumaro::ScoreType::APLUS) perfectLockAchieved = true;
}

void BaseSwitchHoldInteraction::JudgePosition(double songTime) {
  SetLastScoreType(interactionSpline.CalculateProximityscoreFromScreenPosition(songTime, lastTouchScreenPos));
}

void BaseSwitchHoldInteraction::ReportBeat(int beat, double songTime, double timeOfComplete) {
  // The position is judged at songTime, but the beat is reported at timeOfComplete. The judgement
  // must come first because the report reads lastScoreType.
  JudgePosition(songTime);
  if (*InteractionUtils::VerboseInputLogging)
    Logger::LogCh("Interaction", "Score calculated at song time", Decimals(songTime, 4),
                  "but touch was recorded at song time", Decimals(lastInputSongTime, 4));
  Report(NoteMoment::Beat, timeOfComplete, beat, lastScoreType);
}

// Reports only the beats that have already passed as missed.
void BaseSwitchHoldInteraction::HandleStartMissed(double songTime) {
  Report(NoteMoment::Missed, songTime);
  UpdateIntermediateBeats(songTime, BeatTest::IfSongTimeIsAfter);
  UpdateHapticBeats(songTime);
  logicComplete = true;
}

void BaseSwitchHoldInteraction::LeavePathAtFinger() {
  if (!SplineIsStatic()) interactionSpline.GenerateActiveSpline(touchSplineTime);
}

float BaseSwitchHoldInteraction::SideOfPathAt(double songTime) const {
  auto perfect = interactionSpline.ReferenceSpline().CreatePositionAtTime(
      interactionSpline.CalculateSplineTimeFromSongTime(songTime));
  // Without a position at this time the path counts as lying in the centre of its first lane.
  return perfect ? perfect->Point.pos.x : 0;
}

BaseSwitchHoldInteraction::FeedbackLaneOffsetData BaseSwitchHoldInteraction::CalculateLaneOffsetAtTime(
    double songTime) const {
  float lane = interactionSpline.CenterOfFirstLane(), halfLane = interactionSpline.LaneWidth() / 2;
  float path = lane + SideOfPathAt(songTime);
  float finger =
      IsCheating() ? path
                   : lane + interactionSpline.CalculateSplinePositionFromCameraPosition(lastTouchScreenPos, songTime).x;
  // The area covers at least the whole lane around the path and grows to reach the finger. With a
  // lane width of 2, the path at 0 and the finger at 3, it runs from -1 to 3: the centre is 1 and
  // the scale 2, while FixedWidthPosition is 0.75. A finger within half a lane of the path gives a
  // scale of 1.
  float low = std::min(finger, path - halfLane), high = std::max(finger, path + halfLane);
  return {.FixedWidthPosition = path + (finger - path) * 0.25f,
          .StretchyPosition = (low + high) / 2,
          .StretchyScale = (high - low) / interactionSpline.LaneWidth()};
}

}  // namespace lumaro
