#include "game/rhythmgame/notes/SwitchHoldInteraction.h"

#include "game/rhythmgame/notes/InteractionVisual.h"

namespace lumaro {

void SwitchHoldInteraction::TickLogic(double songTime) {
  if (logicComplete) return;
  if (isTouching) JudgePosition(songTime);  // the path moves even if the finger does not
  else if (songTime > missTime) return HandleStartMissed(missTime);
  UpdateIntermediateBeats(songTime, BeatTest::IfSongTimeIsAfter);
  UpdateHapticBeats(songTime);
  if (isTouching) Report(NoteMoment::Held, songTime, /*beat=*/0, ScoreType());
  if (isTouching && songTime >= AutoEndTime()) HandleTouchEnd(songTime, /*forcedEnd=*/true);
}

void SwitchHoldInteraction::OnTouchEnd(TouchInput*, double songTime) {
  if (!logicComplete) HandleTouchEnd(songTime, /*forcedEnd=*/false);
}

void SwitchHoldInteraction::HandleTouchEnd(double songTime, bool forcedEnd) {
  if (!isTouching) return;
  Logger::LogCh("Input", "Triggering Touch End");
  UpdateIntermediateBeats(songTime, TestForEnd(forcedEnd));
  UpdateHapticBeats(songTime);
  isTouching = false;
  Report(NoteMoment::End, songTime);
  CollectCollectable(songTime, /*success=*/true);
  logicComplete = true;
  if (HasVisual()) Visual()->OnRelease(songTime);
  LeavePathAtFinger();
}

}  // namespace lumaro
