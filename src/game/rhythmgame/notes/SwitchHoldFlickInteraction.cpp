#include "game/rhythmgame/notes/SwitchHoldFlickInteraction.h"

#include "game/rhythmgame/notes/InteractionVisual.h"
#include "game/rhythmgame/notes/TouchInput.h"

namespace lumaro {

void SwitchHoldFlickInteraction::Setup(const InteractionSetup& setup) {
  BaseSwitchHoldInteraction::Setup(setup);
  closingFlick.Setup(info);
}

void SwitchHoldFlickInteraction::Reset() {
  BaseSwitchHoldInteraction::Reset();
  closingFlick.Reset();
}

void SwitchHoldFlickInteraction::TakeTouch(TouchInput* touch, double songTime, double songTimeOfTouchPoint) {
  closingFlick.Begin(*touch);
  BaseSwitchHoldInteraction::TakeTouch(touch, songTime, songTimeOfTouchPoint);
}

void SwitchHoldFlickInteraction::TickLogic(double songTime) {
  if (logicComplete) return;
  if (isTouching) JudgePosition(songTime);
  else if (songTime > missTime) return HandleStartMissed(missTime);
  if (isTouching || !onlyTickWhenTouching) UpdateIntermediateBeats(songTime, BeatTest::IfSongTimeIsAfter);
  UpdateHapticBeats(songTime);
  if (!isTouching) return;
  if (!closingFlick.IsOpen()) {
    if (songTime >= closingFlick.HitZoneStart()) closingFlick.Open();
    else Report(NoteMoment::Held, songTime, /*beat=*/0, ScoreType());
    if (!isTouching) return;
  }
  if (songTime < closingFlick.HitZoneEnd()) return;
  Logger::LogCh("Interaction", "SwitchHoldFlick Failed because passed timeForFlickHitZoneEnd");
  HandleFlickFail(closingFlick.HitZoneEnd());
}

void SwitchHoldFlickInteraction::OnDragUpdate(TouchInput* touch, double songTime) {
  if (!closingFlick.IsOwnDragUpdate(*touch)) return;
  const double previousInputTime = LastInputSongTime();
  BaseSwitchHoldInteraction::OnDragUpdate(touch, songTime);
  if (logicComplete) return;
  if (closingFlick.IsOpen())
    closingFlick.Carry(touch->LastDelta.x * ShareThatFollowsPath(*touch, previousInputTime, songTime));
  if (closingFlick.DragUpdate(*touch)) HandleFlickComplete(songTime);
}

// Returns which part of the finger's horizontal movement only followed the path. This part does not count as a swipe.
float SwitchHoldFlickInteraction::ShareThatFollowsPath(
    const TouchInput& touch, double fromSongTime, double songTime) const {
  const SwitchHoldSpline& path = InteractionSpline();
  auto sideOfFinger = [&](Vec3 position) {
    return path.CalculateSplinePositionFromCameraPosition(position, songTime).x;
  };
  const float fingerMoved = sideOfFinger(touch.LastPosition) - sideOfFinger(touch.LastPosition - touch.LastDelta);
  const float pathMoved =
      SideOfPathAt(std::min(songTime, info.EndExecuteTime)) - SideOfPathAt(std::min(fromSongTime, info.EndExecuteTime));
  return fingerMoved == 0 ? 0 : std::clamp(pathMoved / fingerMoved, 0.0f, 1.0f);
}

void SwitchHoldFlickInteraction::OnDragEnd(TouchInput* touch, double songTime) {
  if (!closingFlick.IsOwnDragEnd(*touch, logicComplete)) return;
  isTouching = false;
  if (closingFlick.DragEnd(*touch)) HandleFlickComplete(songTime);
  else HandleFlickFail(songTime);
}

void SwitchHoldFlickInteraction::OnTouchEnd(TouchInput*, double) {
  if (!logicComplete) closingFlick.TouchEnd();
}

void SwitchHoldFlickInteraction::HandleFlickComplete(double songTime) {
  Report(NoteMoment::End, songTime);
  if (HasVisual()) Visual()->OnHit(songTime);
  logicComplete = true;
  CollectCollectable(songTime, /*success=*/true);
  LeavePathAtFinger();
}

void SwitchHoldFlickInteraction::HandleFlickFail(double songTime) {
  isTouching = false;
  UpdateIntermediateBeats(songTime, BeatTest::IfSongTimeIsAfter);
  UpdateHapticBeats(songTime);
  Report(NoteMoment::WronglySwiped, songTime);
  logicComplete = true;
  LeavePathAtFinger();
}

}  // namespace lumaro
