#include "game/rhythmgame/play/FailState.h"

#include "game/audio/NoxAudio.h"
#include "game/rhythmgame/feedback/IRhythmGameHUD.h"
#include "game/rhythmgame/feedback/LaneFeedback.h"
#include "game/rhythmgame/feedback/StreakVisuals.h"
#include "game/rhythmgame/music/BeatmapPlayer.h"
#include "game/rhythmgame/music/PlayAgainEvent.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/notes/Interaction.h"
#include "game/rhythmgame/notes/InteractionVisual.h"
#include "game/rhythmgame/play/GameBehaviourController.h"
#include "game/rhythmgame/play/GameBehaviourOptions.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/IRhythmGameFlowListener.h"
#include "game/rhythmgame/play/SongRewind.h"
#include "game/rhythmgame/play/SongTouches.h"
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

void FailState::OnInjected() { eventBus->AddListener<PlayAgainEvent>(this, &FailState::OnPlayAgain); }

void FailState::OnPlayAgain(const PlayAgainEvent& event) {
  ResetFailState();
  if (!event.HasNewNotes) return;
  wrongTries.clear();
  skippedTo = 0;
}

void FailState::Miss(Interaction& note, Reason reason, double failVisualTime) {
  failTime = std::min(failTime, failVisualTime);
  missedNotes.push_back({&note, reason});
}

void FailState::FailedToHitInteraction(Interaction& note, double failVisualTime) {
  Miss(note, Reason::LeftScreen, failVisualTime);
  const bool isSkipped = failVisualTime < skippedTo;
  if (!isSkipped && !gameBehaviourController->SoftFailEnabled()) return;
  // The first song's lesson comes back to the note, which is judged when it is played.
  if (isSkipped || !gameBehaviourOptions->RewindOnMiss) ScoreMiss(note, failVisualTime);
  lanes->ShowLaneMissFeedback(failVisualTime, note.Info().FirstLaneIndex());
}

void FailState::FailedToCompleteInteractionMovement(Interaction& note, double failVisualTime) {
  Miss(note, Reason::IncompleteMovement, failVisualTime);
  if (!gameBehaviourController->SoftFailEnabled()) return;
  ScoreMiss(note, failVisualTime);
  if (auto* words = screens->AccuracyFeedback()) words->ShowFailedToCompleteInteractionFeedback({&note});
}

void FailState::ScoreMiss(Interaction& note, double songTime) {
  streakVisuals->HandleScoreInteractionResultForStreakMilestoneChanges(gameScoring->InteractionMissed(note, songTime));
  rhythmGameHUD->MarkScoreDirtyForNextFrame();
}

void FailState::FailedToHitAnyInteraction(const Interactions& notesNearby, double songTime) {
  std::erase_if(missedNotes, [](const MissedNote& missed) { return missed.reason == Reason::WrongTouch; });
  for (const Ref<Interaction>& note : notesNearby) missedNotes.push_back({note, Reason::WrongTouch});
  ++gameScoring->NumOfMissTaps;
  failTime = songTime;
  missedAllInteractions = true;
  if (!gameBehaviourController->SoftFailEnabled()) return;
  streakVisuals->HandleScoreInteractionResultForStreakMilestoneChanges(gameScoring->IncorrectLaneHit(songTime));
  rhythmGameHUD->MarkScoreDirtyForNextFrame();
}

auto FailState::NotesMissedBy(Reason reason) const -> Interactions {
  Interactions notes;
  for (const MissedNote& missed : missedNotes)
    if (missed.reason == reason) notes.push_back(missed.note);
  return notes;
}

Interaction* FailState::LastFailedInteraction() const {
  const auto missed = std::ranges::min_element(missedNotes, {}, &MissedNote::reason);
  return missed == missedNotes.end() ? nullptr : missed->note.get();
}

void FailState::ResetFailState() {
  if (IRhythmGameMissedUI* missedUI = screens->MissedUI()) missedUI->Reset();
  missedNotes.clear();
  missedAllInteractions = false;
  failTime = kNoFailure;
}

// ---- Consequences

bool FailState::HandleFailures(double songTime) {
  if (failTime == kNoFailure) return true;
  if (failTime < skippedTo) {
    GoOnAfterMisses(songTime);
    return true;
  }
  const Interactions unfinished = NotesMissedBy(Reason::IncompleteMovement);
  const bool hasLeftScreen = !NotesMissedBy(Reason::LeftScreen).empty();
  if (gameBehaviourOptions->RewindOnMiss && hasLeftScreen) {
    gameController->SetState(StateType::RewindForMiss);
    return false;
  }
  const bool isForgiven = !gameBehaviourOptions->FailOnMiss && !gameBehaviourController->SoftFailEnabled();
  if (!unfinished.empty() && isForgiven && GrantAnotherTry(*unfinished.front())) {
    if (auto* words = screens->AccuracyFeedback()) words->ShowFailedToCompleteInteractionFeedback(unfinished);
    for (const Ref<Interaction>& note : unfinished) {
      note->Reset();
      note->TickVisual(songTime);
    }
    ResetFailState();
    return false;
  }
  if ((gameBehaviourOptions->FailOnWrongTap && missedAllInteractions) ||
      (gameBehaviourOptions->FailOnMiss && (!unfinished.empty() || hasLeftScreen))) {
    gameController->SetState(StateType::Failed);
    return false;
  }
  if (isForgiven)
    for (const Ref<Interaction>& note : unfinished) ScoreMiss(*note, songTime);
  GoOnAfterMisses(songTime);
  return true;
}

void FailState::GoOnAfterMisses(double songTime) {
  for (const MissedNote& missed : missedNotes)
    if (missed.reason != Reason::WrongTouch) missed.note->InteractionHasSoftFailed(songTime);
  ResetFailState();
}

bool FailState::GrantAnotherTry(const Interaction& note) {
  constexpr int kMostTries = 3;
  int& tries = wrongTries[note.Info().Id];
  ++tries;
  return tries < kMostTries;
}

void FailState::HandleEnteringFailState() {
  double songTime = gameController->SongTime();
  beatmapPlayer->SetPlaying(false);
  if (!logic::SongFlags(*featureFlags).FailingKeepsStreak() &&
      gameScoring->ReduceStreak(songTime).StreakMultiplierReduced())
    streakVisuals->UpdateVisualsForStreakReduction();
  const auto count = [this](Reason reason) { return NotesMissedBy(reason).size(); };
  Logger::LogCh("Game", "HandleEnteringFailState, failedInteractions.Count:", count(Reason::WrongTouch),
                "failedInteractionsLeftScreen.Count:", count(Reason::LeftScreen),
                "failedInteractionsForIncompleteMovement:", count(Reason::IncompleteMovement));
  visibleInteractions->AllowHandledInteractionsToComplete();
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
    const Interactions missed = NotesMissedBy(Reason::WrongTouch);
    const auto first = std::ranges::find_if(missed, &Interaction::HasVisual);
    if (first != missed.end()) (*first)->Visual()->HighlightMissed();
    if (missedUI) missedUI->ShowInteractionsMissed(missed);
    co_return;
  }
  Interactions missed;
  for (const MissedNote& each : missedNotes) missed.push_back(each.note);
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
  // A note near a wrong touch can have been hit by another finger.
  std::erase_if(missedNotes, [](const MissedNote& missed) {
    return missed.reason == Reason::WrongTouch && missed.note->LogicComplete();
  });
  const double timeToResumeAt = EarliestResumeTime();
  for (const MissedNote& missed : missedNotes) missed.note->Reset();
  coroutineRunner->StartCoroutine(songRewind->RewindAndResumeAtTime(
      static_cast<float>(std::max(timeToResumeAt, 0.0)), songRewind->TimeToRewindIn()));
}

// Returns a time before all notes that are played again become visible. These are the missed notes, and those that the
// player was holding.
double FailState::EarliestResumeTime() const {
  const float travel = trackSplineBeatmapData->DefaultTimeForBeatBetweenVisibleAndPerfect;
  const auto appearanceOf = [travel](const Interaction& note) {
    return note.Info().StartExecuteTime - travel * note.Info().BeatsInHeightModifier;
  };
  double earliest = failTime - (HasTouchFailures() ? travel : travel * 0.5f);
  for (const MissedNote& missed : missedNotes)
    earliest = std::min(earliest, appearanceOf(*missed.note) - 0.5 * missed.note->Info().HalfTimeForHit);
  for (const Ref<Interaction>& note : visibleInteractions->Held()) earliest = std::min(earliest, appearanceOf(*note));
  return earliest;
}

// ---- Rewind after a miss

void FailState::EnterRewindForMissState() {
  HandleEnteringFailState();
  coroutineRunner->StartCoroutine(DoRewindForRewindForMissState());
}

Task<> FailState::DoRewindForRewindForMissState() {
  eventBus->Fire(PostAudioTrigger{gameConfig->Audio->GameplayMusicFail()});
  Interactions again = NotesMissedBy(Reason::LeftScreen);
  const Interactions held = visibleInteractions->Held();
  again.insert(again.end(), held.begin(), held.end());
  const auto startOf = [](const Ref<Interaction>& note) { return note->Info().StartExecuteTime; };
  const double first = startOf(*std::ranges::min_element(again, {}, startOf));
  co_await Wait(1);
  if (gameController->CurrentState() != StateType::RewindForMiss) co_return;
  for (const Ref<Interaction>& note : again)
    if (!note->HasVisual()) note->Reset();  // so that the player sees it come back
  if (!co_await songRewind->GoBackTo(static_cast<float>(first), 1)) co_return;
  for (const Ref<Interaction>& note : again) {
    note->Reset();
    note->TickVisual(gameController->SongTime());
  }
  // The song waits for the first of them. The player plays the others when their time comes.
  std::erase_if(again, [&](const Ref<Interaction>& note) {
    return !InteractionInfo::TestSongTimesAreTheSame(startOf(note), first);
  });
  waitForInput->EnterWaitForInputState(again, first);
}

}  // namespace lumaro
