#include "game/rhythmgame/notes/SwitchHoldInteraction.h"

#include "game/rhythmgame/notes/InteractionUtils.h"
#include "game/rhythmgame/visuals/InteractionVisual.h"

namespace lumaro {

void SwitchHoldInteraction::TickLogic(double songTime) {
  if (logicComplete) return;
  if (isTouching) JudgePosition(songTime);  // the path moves even if the finger does not
  else if (songTime > missTime) return HandleStartMissed(missTime);
  UpdateIntermediateBeats(songTime, BeatTest::IfSongTimeIsAfter);
  UpdateHapticBeats(songTime);
  if (isTouching) interactionListener->SwitchHoldUpdate(*this, songTime);
  if (isTouching && songTime >= AutoEndTime()) HandleTouchEnd(songTime, /*forcedEnd=*/true);
}

void SwitchHoldInteraction::OnTouchEnd(TouchInput*, double songTime) {
  if (!logicComplete) HandleTouchEnd(songTime, /*forcedEnd=*/false);
}

void SwitchHoldInteraction::HandleTouchEnd(double songTime, bool forcedEnd) {
  if (!isTouching) return;
  if (*InteractionUtils::VerboseInputLogging) Logger::LogCh("Input", "Triggering Touch End");
  UpdateIntermediateBeats(songTime, TestForEnd(forcedEnd));
  UpdateHapticBeats(songTime);
  isTouching = false;
  interactionListener->SwitchHoldEndComplete(*this, songTime);
  CollectCollectable(songTime, /*success=*/true);
  logicComplete = true;
  if (HasVisual()) Visual()->OnRelease(songTime);
  LeavePathAtFinger();
}

void SwitchHoldInteraction::StartComplete(double songTime, lumaro::ScoreType scoreType) {
  interactionListener->SwitchHoldStartComplete(*this, songTime, scoreType);
}
void SwitchHoldInteraction::StartFailed(double songTime) {
  interactionListener->SwitchHoldStartFailed(*this, songTime);
}
void SwitchHoldInteraction::ScoringBeatComplete(int beat, double timeOfComplete, lumaro::ScoreType scoreType) {
  interactionListener->SwitchHoldIntermediateScoringBeatComplete(*this, beat, timeOfComplete, scoreType);
}
void SwitchHoldInteraction::IntermediateBeatFailed(int beat, double timeOfFail) {
  interactionListener->SwitchHoldIntermediateScoringBeatFailed(*this, beat, timeOfFail);
}
void SwitchHoldInteraction::HapticBeatComplete(int beat, double timeOfComplete) {
  interactionListener->SwitchHoldHapticBeatComplete(*this, beat, timeOfComplete);
}

}  // namespace lumaro
