/*
 * Runs a held note whose end must be flicked. The base class handles the beats, while closingFlick
 * tracks the finger's movement and the time window for the flick. A touch starts both, TickLogic
 * opens the window and fails the note when it closes, and the drag events can complete or fail it
 * earlier. Once logicComplete is set, ticks and drag updates have no effect.
 */
#include "game/rhythmgame/notes/HoldFlickInteraction.h"

#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/notes/InteractionVisual.h"
#include "game/rhythmgame/notes/TouchInput.h"

namespace lumaro {

void HoldFlickInteraction::Setup(const InteractionSetup& setup) {
  HeldInteraction::Setup(setup);
  closingFlick.Setup(info);
}

void HoldFlickInteraction::Reset() {
  HeldInteraction::Reset();
  closingFlick.Reset();
}

void HoldFlickInteraction::TakeTouch(TouchInput* touch, double songTime, double songTimeOfTouchPoint) {
  // Positive when the finger is below the perfect line. With an end at 10, a half time of 0.2 and
  // an offset of 0.1, MoveWindow below gets 9.9 instead of 9.8.
  double offset = songTime - songTimeOfTouchPoint;
  // The end of the note reaches a finger below the perfect line later.
  if (!gameInteractionData->HoldSwipeBugFix())
    closingFlick.MoveWindow(offset + (info.EndExecuteTime - info.HalfTimeForScoring));
  BeginTouch(*touch);
  closingFlick.Begin(*touch);
  Report(NoteMoment::Start, songTime);
  if (HasVisual()) Visual()->OnHold(songTime, offset);
  // Must be set before SkipExpiredBeats, which may subtract it from the song time.
  holdStartOffsetFromPerfect = SnapStartToPerfect ? offset : 0;
  SkipExpiredBeats(songTime);
}

void HoldFlickInteraction::TickLogic(double songTime) {
  if (logicComplete) return;
  if (!isTouching && songTime > missTime) {
    Report(NoteMoment::Missed, closingFlick.HitZoneEnd());
    logicComplete = true;
    return;
  }
  if (isTouching || !onlyTickWhenTouching) UpdateIntermediateBeats(songTime, BeatTest::IfSongTimeIsAfter);
  UpdateHapticBeats(songTime - holdStartOffsetFromPerfect);
  if (!isTouching) return;
  if (!closingFlick.IsOpen() && songTime >= closingFlick.HitZoneStart()) closingFlick.Open();
  if (songTime < closingFlick.HitZoneEnd()) return;
  Logger::LogCh("Interaction", "HoldFlick Failed because passed timeForFlickHitZoneEnd");
  // Uses the end of the window, not the song time, so the reported time does not depend on when
  // the frame falls.
  HandleFlickFail(closingFlick.HitZoneEnd());
}

void HoldFlickInteraction::OnDragUpdate(TouchInput* touch, double songTime) {
  if (!logicComplete && closingFlick.IsOwnDragUpdate(*touch) && closingFlick.DragUpdate(*touch))
    HandleFlickComplete(songTime);
}

void HoldFlickInteraction::OnDragEnd(TouchInput* touch, double songTime) {
  if (!closingFlick.IsOwnDragEnd(*touch, logicComplete)) return;
  if (closingFlick.DragEnd(*touch)) HandleFlickComplete(songTime);
  else HandleFlickFail(songTime);
}

// Lifting the finger does not end the note here. That is left to the end of the drag or of the
// window.
void HoldFlickInteraction::OnTouchEnd(TouchInput*, double) { closingFlick.TouchEnd(); }

void HoldFlickInteraction::HandleFlickComplete(double songTime) {
  Report(NoteMoment::End, songTime);
  if (HasVisual()) Visual()->OnHit(songTime);
  logicComplete = true;
  CollectCollectable(songTime, /*success=*/true);
}

void HoldFlickInteraction::HandleFlickFail(double songTime) {
  // Cleared before the update, so beats that have passed since the last tick are reported as
  // missed.
  isTouching = false;
  UpdateIntermediateBeats(songTime, BeatTest::IfSongTimeIsAfter);
  UpdateHapticBeats(songTime - holdStartOffsetFromPerfect);
  Report(NoteMoment::WronglySwiped, songTime);
  logicComplete = true;
}

}  // namespace lumaro
