/*
 * Runs a note in two steps: a touch is reported at once, and a swipe or the lifting of the finger
 * completes it later. It ends in one of three ways: as a hit, as wrongly swiped when the finger is
 * lifted without a swipe, or as missed when its time runs out. Each of these sets logicComplete,
 * and each handler checks it first, so a note is finished only once.
 */
#include "game/rhythmgame/notes/FlickInteraction.h"

#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/notes/InteractionVisual.h"
#include "game/rhythmgame/notes/TouchInput.h"
#include "logic/beatmaps/InteractionDataExtensions.h"
#include "model/config/scoring.h"

namespace lumaro {

void FlickInteraction::Setup(const InteractionSetup& setup) {
  Interaction::Setup(setup);
  flickData =
      InteractionUtils::CalculateFlickData(logic::GetSanitisedFlickDirection(*info.Data, featureFlags), *gameConfig);
}

void FlickInteraction::TickLogic(double songTime) {
  if (logicComplete || songTime <= missTime) return;
  // The report carries the end of the scoring window, not the time of the tick. A start at 10 s
  // with a half time of 0.2 s gives 10.2 s, however late the tick comes.
  Report(NoteMoment::Missed, info.StartExecuteTime + info.HalfTimeForScoring);
  logicComplete = true;
}

bool FlickInteraction::OnTouchStart(TouchInput* touch, double songTime, double songTimeOfTouchPoint) {
  if (logicComplete) return false;
  TakeTouch(touch, songTime, songTimeOfTouchPoint);
  return true;
}

void FlickInteraction::TakeTouch(TouchInput* touch, double songTime, double) {
  if (logicComplete) return;
  touchFingerId = touch->FingerId;
  // The touch is reported as APLUS whenever it comes, because only the swipe is judged by its
  // time.
  Report(NoteMoment::Touched, songTime, /*beat=*/0, lumaro::ScoreType::APLUS);
  isBeingHandled = true;
  if (HasVisual()) Visual()->OnTouchDown(songTime);
}

void FlickInteraction::OnDragUpdate(TouchInput* touch, double songTime) {
  // A movement that is not yet a swipe leaves the note open. Only lifting the finger can turn it
  // into a failure.
  if (!logicComplete && touch->FingerId == touchFingerId && IsSwipe(*touch)) HandleComplete(/*success=*/true, songTime);
}

void FlickInteraction::OnDragEnd(TouchInput* touch, double songTime) {
  if (!logicComplete && touch->FingerId == touchFingerId) HandleComplete(IsSwipe(*touch), songTime);
}

bool FlickInteraction::IsSwipe(const TouchInput& touch) const {
  return InteractionUtils::DidFlickHappen(
      touch.StartPosition, touch.LastPosition, flickData, gameInteractionData->ScreenDpi(), *gameConfig);
}

void FlickInteraction::HandleComplete(bool success, double songTime) {
  if (success) {
    Report(NoteMoment::Start, songTime);
    if (HasVisual()) Visual()->OnHit(songTime);
    CollectCollectable(songTime, /*success=*/true);
  } else {
    Report(NoteMoment::WronglySwiped, info.StartExecuteTime + info.HalfTimeForScoring);
  }
  logicComplete = true;
}

}  // namespace lumaro
