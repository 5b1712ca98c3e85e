#include "game/rhythmgame/play/FailState.h"

#include "game/audio/NoxAudio.h"
#include "game/rhythmgame/feedback/HapticFeedbackController.h"
#include "game/rhythmgame/feedback/IRhythmGameHUD.h"
#include "game/rhythmgame/feedback/LaneFeedback.h"
#include "game/rhythmgame/feedback/StreakVisuals.h"
#include "game/rhythmgame/music/BeatmapPlayer.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/notes/Interaction.h"
#include "game/rhythmgame/notes/InteractionVisual.h"
#include "game/rhythmgame/play/GameBehaviourController.h"
#include "game/rhythmgame/play/GameBehaviourOptions.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/IRhythmGameFlowListener.h"
#include "game/rhythmgame/play/SongRewind.h"
#include "game/rhythmgame/play/SongTouches.h"
#include "game/rhythmgame/play/TouchRouting.h"
#include "game/rhythmgame/play/VisibleInteractions.h"
#include "game/rhythmgame/play/WaitForInput.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"
#include "logic/features/SongFlags.h"
#include "model/config/gameplay.h"
#include "model/config/sounds.h"
#include "model/vantor.commands/song.h"

namespace lumaro {

using StateType = GameController::StateType;

// ---- Reports of misses

void FailState::FailedToHitInteraction(Interaction& note, double failVisualTime) {
  failTime = std::min(failTime, failVisualTime);
  failedInteractionsLeftScreen.push_back(&note);
  if (!gameBehaviourController->SoftFailEnabled()) return;
  // The first song's lesson comes back to the note, which is judged when it is played.
  if (!gameBehaviourOptions->RewindOnMiss) ScoreMiss(note, failVisualTime);
  lanes->ShowLaneMissFeedback(failVisualTime, note.Info().FirstLaneIndex());
}

void FailState::FailedToCompleteInteractionMovement(Interaction& note, double failVisualTime) {
  failTime = std::min(failTime, failVisualTime);
  failedInteractionsForIncompleteMovement.push_back(&note);
  if (!gameBehaviourController->SoftFailEnabled()) return;
  ScoreMiss(note, failVisualTime);
  if (auto* words = screens->AccuracyFeedback()) words->ShowFailedToCompleteInteractionFeedback({&note});
}

void FailState::ScoreMiss(Interaction& note, double songTime) {
  streakVisuals->HandleScoreInteractionResultForStreakMilestoneChanges(gameScoring->InteractionMissed(note, songTime));
  rhythmGameHUD->MarkScoreDirtyForNextFrame();
}

void FailState::FailedToHitAnyInteraction(const Interactions& notesNearby, double songTime) {
  failedInteractionsForTouch = notesNearby;
  ++gameScoring->NumOfMissTaps;
  failTime = songTime;
  missedAllInteractions = true;
  if (!gameBehaviourController->SoftFailEnabled()) return;
  streakVisuals->HandleScoreInteractionResultForStreakMilestoneChanges(gameScoring->IncorrectLaneHit(songTime));
  rhythmGameHUD->MarkScoreDirtyForNextFrame();
}

Interaction* FailState::LastFailedInteraction() const {
  for (const Interactions* failed :
       {&failedInteractionsForTouch, &failedInteractionsLeftScreen, &failedInteractionsForIncompleteMovement})
    if (!failed->empty()) return failed->front().get();
  return nullptr;
}

void FailState::ResetFailState() {
  if (IRhythmGameMissedUI* missedUI = screens->MissedUI()) missedUI->Reset();
  failedInteractionsForTouch.clear();
  failedInteractionsLeftScreen.clear();
  failedInteractionsForIncompleteMovement.clear();
  missedAllInteractions = false;
  failTime = kNoFailure;
}

// ---- Consequences

bool FailState::HandleFailures(double songTime) {
  if (failTime == kNoFailure) return true;
  bool movementLeftUnfinished = !failedInteractionsForIncompleteMovement.empty();
  if (gameBehaviourOptions->RewindOnMiss && !failedInteractionsLeftScreen.empty()) {
    gameController->SetState(StateType::RewindForMiss);
    return false;
  }
  if (movementLeftUnfinished && !gameBehaviourOptions->FailOnMiss && !gameBehaviourController->SoftFailEnabled()) {
    if (auto* words = screens->AccuracyFeedback())
      words->ShowFailedToCompleteInteractionFeedback(failedInteractionsForIncompleteMovement);
    // The player can try these notes again.
    for (const Ref<Interaction>& note : failedInteractionsForIncompleteMovement) {
      note->Reset();
      note->TickVisual(songTime);
    }
    ResetFailState();
    return false;
  }
  if ((gameBehaviourOptions->FailOnWrongTap && missedAllInteractions) ||
      (gameBehaviourOptions->FailOnMiss && (movementLeftUnfinished || !failedInteractionsLeftScreen.empty()))) {
    gameController->SetState(StateType::Failed);
    return false;
  }
  for (const Interactions* failed : {&failedInteractionsLeftScreen, &failedInteractionsForIncompleteMovement})
    for (const Ref<Interaction>& note : *failed) note->InteractionHasSoftFailed(songTime);
  ResetFailState();
  return true;
}

void FailState::HandleEnteringFailState() {
  double songTime = gameController->SongTime();
  beatmapPlayer->SetPlaying(false);
  if (!logic::SongFlags(*featureFlags).FailingKeepsStreak() &&
      gameScoring->ReduceStreak(songTime).StreakMultiplierReduced())
    streakVisuals->UpdateVisualsForStreakReduction();
  Logger::LogCh("Game", "HandleEnteringFailState, failedInteractions.Count:", failedInteractionsForTouch.size(),
                "failedInteractionsLeftScreen.Count:", failedInteractionsLeftScreen.size(),
                "failedInteractionsForIncompleteMovement:", failedInteractionsForIncompleteMovement.size());
  visibleInteractions->AllowHandledInteractionsToComplete();
  if (auto* words = screens->AccuracyFeedback()) words->ReleaseAnimationsFromSongTime();
  InformHapticsOfFail();
}

void FailState::InformHapticsOfFail() {
  const Interactions* lists[] = {
      &failedInteractionsForTouch, &failedInteractionsLeftScreen, &failedInteractionsForIncompleteMovement};
  for (auto& [id, finger] : touches->TouchesByFingerId())
    if (finger.TouchInput && finger.InteractionClaimingTouch)
      haptics->InteractionReset(*finger.InteractionClaimingTouch);
  for (const Interactions* failed : lists)
    for (const Ref<Interaction>& note : *failed) haptics->InteractionReset(*note);
  for (const Interactions* failed : lists)
    for (const Ref<Interaction>& note : *failed) haptics->InteractionMissed(*note);
  if (missedAllInteractions) haptics->MissedAllInteractions();
}

// ---- Failed songs

void FailState::StartStateFailed() {
  Logger::LogCh("Game", "StartStateFailed, songTime:", gameController->SongTime());
  HandleEnteringFailState();
  coroutineRunner->StartCoroutine(ShowFailedStateCoroutine());
}

Task<> FailState::ShowFailedStateCoroutine() {
  eventBus->Fire(PostAudioTrigger{gameConfig->Audio->GameplayMusicFail()});
  double started = FrameClock::Current().Time();
  co_await ShowWhatWasMissed();
  if (IRhythmGameMissedUI* missedUI = screens->MissedUI()) {
    for (float shown = 0; shown < gameConfig->Gameplay->failDelayBeforeShowingContinueScreen;
         shown += FrameClock::Current().DeltaTime()) {
      bool longEnoughToSkip = FrameClock::Current().Time() - started > GameController::FAIL_STATE_SKIP_MIN_TIME;
      if (longEnoughToSkip && songTouches->TouchEndedInThisFrame()) break;
      co_await NextFrame();
    }
    missedUI->Reset();
  }
  if (gameController->CurrentState() != StateType::Failed) co_return;
  rhythmGameFlowListener->ShowGameFailed(
      {this, &FailState::ResumeAfterFail}, {this, &FailState::EndAfterFail}, gameScoring->StageCount());
}

Task<> FailState::ShowWhatWasMissed() {
  IRhythmGameMissedUI* missedUI = screens->MissedUI();
  if (missedAllInteractions) {
    // The song has continued since the touch, so this goes back to that time.
    if (gameInteractionData->ApplyTouchTimestampOffsets()) {
      double distance = std::abs(gameController->SongTime() - failTime);
      double duration = std::clamp(0.1 + 0.4 * (distance - 1 / 60.0) / (0.05 - 1 / 60.0), 0.1, 0.5);
      co_await songRewind->RewindToTime(static_cast<float>(failTime), static_cast<float>(duration));
    }
    for (const Ref<Interaction>& note : failedInteractionsForTouch)
      if (note->HasVisual()) {
        note->Visual()->HighlightMissed();
        break;
      }
    if (missedUI) missedUI->ShowInteractionsMissed(failedInteractionsForTouch);
    co_return;
  }
  Interactions missed = failedInteractionsLeftScreen;
  missed.insert(
      missed.end(), failedInteractionsForIncompleteMovement.begin(), failedInteractionsForIncompleteMovement.end());
  if (missed.empty()) co_return;
  for (const Ref<Interaction>& note : missed)
    if (note->HasVisual()) note->Visual()->HighlightMissed();
  co_await songRewind->RewindToTime(static_cast<float>(failTime), 0.5f);
  if (missedUI) missedUI->ShowInteractionsLeftScreen(missed);
}

void FailState::EndAfterFail() {
  eventBus->Fire(PostAudioTrigger{gameConfig->Audio->GameplayQuitSong()});
  gameController->EndSong(SongResultType::Fail);
}

void FailState::ResumeAfterFail() {
  std::erase_if(failedInteractionsForTouch, [](const Ref<Interaction>& note) { return note->LogicComplete(); });
  double timeToResumeAt = EarliestResumeTime();
  for (const Interactions* failed :
       {&failedInteractionsForTouch, &failedInteractionsLeftScreen, &failedInteractionsForIncompleteMovement})
    for (const Ref<Interaction>& note : *failed) note->Reset();
  const Interactions held = HeldNotes();
  TakeBack(held);
  for (const Ref<Interaction>& note : held)
    timeToResumeAt = std::min(timeToResumeAt, note->Info().StartExecuteTime - TravelTimeOf(*note));
  ResetFailState();
  coroutineRunner->StartCoroutine(songRewind->RewindAndResumeAtTime(
      static_cast<float>(std::max(timeToResumeAt, 0.0)), songRewind->TimeToRewindIn(), /*resetVisibleNotes=*/false));
}

// The notes that the player was holding are also played again.
auto FailState::HeldNotes() const -> Interactions {
  Interactions held;
  for (auto& [id, finger] : touches->TouchesByFingerId())
    if (finger.InteractionClaimingTouch && !finger.InteractionClaimingTouch->LogicComplete())
      held.push_back(finger.InteractionClaimingTouch);
  return held;
}

void FailState::TakeBack(const Interactions& held) {
  for (const Ref<Interaction>& note : held) note->Reset();
  touches->Reset();
  lanes->ResetLaneFeedback();
}

double FailState::TravelTimeOf(const Interaction& note) const {
  return trackSplineBeatmapData->DefaultTimeForBeatBetweenVisibleAndPerfect * note.Info().BeatsInHeightModifier;
}

// Returns a time before all failed notes become visible again.
double FailState::EarliestResumeTime() const {
  float travel = trackSplineBeatmapData->DefaultTimeForBeatBetweenVisibleAndPerfect;
  double earliest = failTime - (failedInteractionsForTouch.empty() ? travel * 0.5f : travel);
  for (const Interactions* failed :
       {&failedInteractionsForTouch, &failedInteractionsLeftScreen, &failedInteractionsForIncompleteMovement})
    for (const Ref<Interaction>& note : *failed)
      earliest =
          std::min(earliest, note->Info().StartExecuteTime - TravelTimeOf(*note) - 0.5 * note->Info().HalfTimeForHit);
  return earliest;
}

// ---- Rewind after a miss

void FailState::EnterRewindForMissState() {
  HandleEnteringFailState();
  coroutineRunner->StartCoroutine(DoRewindForRewindForMissState());
}

Task<> FailState::DoRewindForRewindForMissState() {
  eventBus->Fire(PostAudioTrigger{gameConfig->Audio->GameplayMusicFail()});
  Interactions again = failedInteractionsLeftScreen;
  const Interactions held = HeldNotes();
  again.insert(again.end(), held.begin(), held.end());
  const auto startOf = [](const Ref<Interaction>& note) { return note->Info().StartExecuteTime; };
  const double first = startOf(*std::ranges::min_element(again, {}, startOf));
  const float timeToRewindTo = static_cast<float>(first);
  co_await Wait(1);
  eventBus->Fire(PostAudioTrigger{gameConfig->Audio->GameplayMusicRewindStart()});
  co_await songRewind->RewindToTime(timeToRewindTo, 1);
  eventBus->Fire(PostAudioTrigger{gameConfig->Audio->GameplayMusicRewindEnd()});
  if (gameController->CurrentState() != StateType::RewindForMiss) co_return;
  beatmapPlayer->SkipToTime(timeToRewindTo);
  TakeBack(held);
  for (const Ref<Interaction>& note : again) {
    note->Reset();
    note->TickVisual(gameController->SongTime());
  }
  // The song waits for the first of them. The player plays the others when their time comes.
  std::erase_if(again, [&](const Ref<Interaction>& note) {
    return !InteractionInfo::TestSongTimesAreTheSame(startOf(note), first);
  });
  waitForInput->EnterWaitForInputState(again, timeToRewindTo);
  ResetFailState();
}

}  // namespace lumaro
