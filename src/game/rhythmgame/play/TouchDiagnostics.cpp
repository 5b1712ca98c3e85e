#include "game/rhythmgame/play/TouchDiagnostics.h"

#include "core/text/Decimals.h"
#include "game/rhythmgame/input/TouchBugDataRecorder.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/notes/TapInteraction.h"
#include "game/rhythmgame/notes/TouchInput.h"
#include "game/rhythmgame/play/GameController.h"
#include "logic/features/SongFlags.h"

namespace lumaro {

static constexpr auto CH = "TouchTimestamp";

void TouchDiagnostics::OnTouchStart(const TouchInput& touch) {
  if (!logic::SongFlags(*featureFlags).LogTouchTimestampOffsets()) return;
  if (touchBugDataRecorder) touchBugDataRecorder->OnTouchStart(touch);
}

void TouchDiagnostics::OnTouchOfTrack(const TouchInput& touch) {
  if (logic::SongFlags(*featureFlags).LogTouchTimestampOffsets() && gameInteractionData->ApplyTouchTimestampOffsets())
    Logger::LogCh(CH, "TouchStart with delta:", Decimals(touch.LastSystemTimeDelta, 3));
}

void TouchDiagnostics::OnDragUpdate(const TouchInput& touch) {
  if (touchBugDataRecorder && logic::SongFlags(*featureFlags).LogTouchTimestampOffsets())
    touchBugDataRecorder->OnDragUpdate(touch);
}

void TouchDiagnostics::OnTouchEnd(const TouchInput& touch) {
  if (!logic::SongFlags(*featureFlags).LogTouchTimestampOffsets()) return;
  if (touchBugDataRecorder) touchBugDataRecorder->OnTouchEnd(touch);
  if (gameController->CurrentState() == GameController::StateType::Playing)
    Logger::LogCh(CH, "TouchEnd with delta:", Decimals(touch.LastSystemTimeDelta, 3));
}

// Records how much closer the exact touch time is to the perfect time than the time of the frame.
void TouchDiagnostics::TapComplete(const TapInteraction& tap, double timeOfComplete) {
  if (!logic::SongFlags(*featureFlags).LogTouchTimestampOffsets()) return;
  bool applied = gameInteractionData->ApplyTouchTimestampOffsets();
  if (applied) Logger::LogCh(CH, "TapComplete with delta:", Decimals(gameController->SongTime() - timeOfComplete, 3));
  if (!touchBugDataRecorder) return;
  double perfect = tap.Info().StartExecuteTime;
  double seen = applied ? timeOfComplete + tap.LastTouchSystemDelta() : timeOfComplete;
  double happened = seen - tap.LastTouchSystemDelta();
  touchBugDataRecorder->TapComplete(std::abs(seen - perfect) - std::abs(happened - perfect));
}

void TouchDiagnostics::EarlyTap(const Interaction* earliest, double songTime, float splineProgress) {
  if (!touchBugDataRecorder || !earliest || !gameInteractionData->LogTapBelowBug()) return;
  if (splineProgress < earliest->GetSplineProgressForTime(songTime, earliest->LenientHitZoneStartTime()))
    touchBugDataRecorder->TapMiss(/*causedFailure=*/false);
}

void TouchDiagnostics::MissedTap(const std::vector<Ref<Interaction>>& notesNearby, double songTime,
                                 float splineProgress, int lane, bool causedFailure) {
  if (!touchBugDataRecorder || !gameInteractionData->LogTapBelowBug()) return;
  bool wouldHit = std::ranges::any_of(notesNearby, [&](const Ref<Interaction>& note) {
    return note->Info().FirstLaneIndex() == lane && !note->LogicComplete() &&
           note->GetSplineProgressForTime(songTime, note->HitZoneEndTime()) <= splineProgress &&
           splineProgress <= note->GetSplineProgressForTime(songTime, note->LenientHitZoneStartTime());
  });
  if (wouldHit) touchBugDataRecorder->TapMiss(causedFailure);
}

void TouchDiagnostics::CouldClaimAdjacentInteraction(const Interaction& adjacent) {
  if (touchBugDataRecorder && logic::SongFlags(*featureFlags).LogWhenSingleTouchCanClaimAdjacentInteraction() &&
      !adjacent.LogicComplete())
    touchBugDataRecorder->SingleTouchCouldClaimAdjacentInteraction(adjacent);
}

}  // namespace lumaro
