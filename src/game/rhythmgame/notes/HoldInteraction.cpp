/*
 * Runs a plain held note, which ends when the finger is lifted or when the end of the note reaches
 * the finger. TakeTouch computes that end time, TickLogic handles the beats and forces the end,
 * and both ways of ending meet in HandleTouchEnd. Besides the beats of the base class, the note
 * has its own evenly spaced times for collectables.
 */
#include "game/rhythmgame/notes/HoldInteraction.h"

#include "game/rhythmgame/notes/InteractionVisual.h"
#include "game/rhythmgame/notes/TouchInput.h"

namespace lumaro {

void HoldInteraction::Setup(const InteractionSetup& setup) {
  HeldInteraction::Setup(setup);
  double start = info.StartBeatIndex * info.TimePerBeat, end = info.HapticBeatsEndIndex * info.TimePerBeat;
  // Dividing by one less than the count puts the first time on the start and the last on the end.
  // With five times from 4 to 8 seconds, they are 4, 5, 6, 7 and 8.
  for (int i = 0; i < kCollectBeats; ++i) collectBeatTimes[i] = start + (end - start) / (kCollectBeats - 1) * i;
}

void HoldInteraction::Reset() {
  HeldInteraction::Reset();
  nextCollectBeat = 0;
}

void HoldInteraction::TakeTouch(TouchInput* touch, double songTime, double songTimeOfTouchPoint) {
  double offset = songTime - songTimeOfTouchPoint;
  // An end at 10 and a finger 0.1 seconds below the line give 10.1.
  autoEndTime = info.EndExecuteTime + offset;  // the time when the end of the note reaches the finger
  BeginTouch(*touch);
  Report(NoteMoment::Start, songTime);
  if (HasVisual()) Visual()->OnHold(songTime, offset);
  holdStartOffsetFromPerfect = SnapStartToPerfect ? offset : 0;
  SkipExpiredBeats(songTime);
}

void HoldInteraction::TickLogic(double songTime) {
  if (logicComplete) return;
  if (!isTouching && songTime > missTime) return HandleStartMissed(missTime);
  if (isTouching || !onlyTickWhenTouching) UpdateIntermediateBeats(songTime, BeatTest::IfSongTimeIsAfter);
  UpdateFeltAndCollectBeats(songTime);
  // Passes the stored finger id, so the finger check in HandleTouchEnd succeeds.
  if (isTouching && songTime >= autoEndTime) HandleTouchEnd(songTime, touchFingerId, /*forcedEnd=*/true);
}

void HoldInteraction::OnTouchEnd(TouchInput* touch, double songTime) {
  if (!logicComplete) HandleTouchEnd(songTime, touch->FingerId, /*forcedEnd=*/false);
}

void HoldInteraction::UpdateFeltAndCollectBeats(double songTime) {
  UpdateHapticBeats(songTime);
  for (; nextCollectBeat < kCollectBeats &&
         InteractionUtils::TimeIsAheadOrTheSame(songTime, collectBeatTimes[nextCollectBeat]);
       ++nextCollectBeat)
    if (nextCollectBeat > 0 && !IsCheckpoint()) CollectCollectable(collectBeatTimes[nextCollectBeat], /*success=*/true);
}

CollectableCollectionData HoldInteraction::CreateCollectableCollectionData() {
  CollectableCollectionData data = HeldInteraction::CreateCollectableCollectionData();
  // The loop above raises nextCollectBeat only after CollectCollectable returns, so during that
  // call this is the index of the beat being collected.
  data.BeatNum = nextCollectBeat;
  data.NumTotalBeats = kCollectBeats;
  return data;
}

void HoldInteraction::HandleStartMissed(double songTime) {
  isTouching = false;
  Report(NoteMoment::Missed, songTime);
  // Uses the end of the note instead of the current time, because no tick handles the remaining
  // beats once logicComplete is set.
  UpdateIntermediateBeats(info.EndExecuteTime, BeatTest::IfSongTimeIsAfter);  // all beats are missed
  UpdateFeltAndCollectBeats(info.EndExecuteTime);
  logicComplete = true;
}

void HoldInteraction::HandleTouchEnd(double songTime, int fingerId, bool forcedEnd) {
  // Ignores other fingers, so lifting one of them does not end the hold.
  if (!isTouching || fingerId != touchFingerId) return;
  // Must run while isTouching is still true, or the last beats would count as missed. TestForEnd
  // may also accept beats slightly ahead, which the normal tick does not.
  UpdateIntermediateBeats(songTime, TestForEnd(forcedEnd));
  UpdateFeltAndCollectBeats(songTime);
  isTouching = false;
  Report(NoteMoment::End, songTime);
  CollectCollectable(songTime, /*success=*/true);
  logicComplete = true;
  if (HasVisual()) Visual()->OnRelease(songTime);
}

}  // namespace lumaro
