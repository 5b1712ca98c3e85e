#include "game/rhythmgame/play/SongBreaks.h"

#include "core/text/Decimals.h"
#include "game/audio/NoxAudio.h"
#include "game/rhythmgame/beatmap/BeatmapInstanceSetupCreator.h"
#include "game/rhythmgame/feedback/HapticFeedbackController.h"
#include "game/rhythmgame/feedback/IRhythmGameHUD.h"
#include "game/rhythmgame/feedback/LaneFeedback.h"
#include "game/rhythmgame/feedback/StreakVisuals.h"
#include "game/rhythmgame/music/BeatmapPlayer.h"
#include "game/rhythmgame/music/MusicPlayer.h"
#include "game/rhythmgame/notes/GameInteractionController.h"
#include "game/rhythmgame/notes/IInteractionVisualFactory.h"
#include "game/rhythmgame/notes/RhythmGameTotaliserEventTilesSystem.h"
#include "game/rhythmgame/play/FailState.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/IRhythmGameFlowListener.h"
#include "game/rhythmgame/play/MutatorController.h"
#include "game/rhythmgame/play/SongIntro.h"
#include "game/rhythmgame/play/SongRewind.h"
#include "game/rhythmgame/play/SongStart.h"
#include "game/rhythmgame/play/TouchRouting.h"
#include "game/rhythmgame/play/VisibleInteractions.h"
#include "game/rhythmgame/play/WaitForInput.h"
#include "game/rhythmgame/track/IRhythmGameTrack.h"
#include "model/config/gameplay.h"
#include "model/config/sounds.h"
#include "model/vantor.commands/song.h"

namespace lumaro {

using StateType = GameController::StateType;
using HudState = IRhythmGameHUD::StateType;

void SongBreaks::SetupUI() {
  rhythmGameHUD->PauseButtonPressed().Add(this, &SongBreaks::OnPauseButtonPressed);
  rhythmGameHUD->ResumeButtonPressed().Add(this, &SongBreaks::OnResumeButtonPressed);
  rhythmGameHUD->RestartGame().Add(this, &SongBreaks::OnRestartButtonPressed);
  rhythmGameHUD->EndGame().Add(this, &SongBreaks::OnEndNowButtonPressed);
  if (IRhythmGameIntroHUD* intro = screens->IntroHUD())
    intro->QuitButtonPressed().Add({this, [this] { OnEndNowButtonPressed({}); }});
  if (postCalibrationRestartEvent) postCalibrationRestartEvent->Add(this, &SongBreaks::PostCalibrationRestartSong);
}

// ---- Pause

void SongBreaks::OnPauseButtonPressed() {
  if (!touches->AreTouchesCurrentlyOnInteractions()) HandlePause();
}

void SongBreaks::HandlePause() {
  const StateType state = gameController->CurrentState();
  if (state == StateType::WaitingForInputOnInteractions) waitForInput->StopAgainLater();
  else if (state != StateType::Playing) return;
  gameController->SetState(StateType::Paused);
}

void SongBreaks::OnResumeButtonPressed() {
  const bool isResuming = rhythmGameHUD->HudState() == HudState::Playing;
  if (gameController->CurrentState() != StateType::Paused || isResuming) return;
  visibleInteractions->AllowHandledInteractionsToComplete();
  if (auto* words = screens->AccuracyFeedback()) words->ReleaseAnimationsFromSongTime();
  ResetInputListener();  // a finger that was lifted during the pause was not reported
  rhythmGameHUD->SetHudState(HudState::Playing);
  coroutineRunner->StartCoroutine(ResumeFromPause());
}

Task<> SongBreaks::ResumeFromPause() {
  const float timeToResumeAt = TimeToResumeAt();
  const float timeToRewindIn = songRewind->TimeToRewindIn();
  Logger::LogCh(
      "Audio",
      Concat("GameController::ResumeFromPause(", Decimals(timeToResumeAt, 2), ", ", Decimals(timeToRewindIn, 2), ")"));
  co_await songRewind->RewindAndResumeAtTime(timeToResumeAt, timeToRewindIn, /*resetVisibleNotes=*/true);
}

// If the player was holding a note when the app went to the background, the song continues before its start.
float SongBreaks::TimeToResumeAt() const {
  double interrupted = gameController->SongTime();
  for (const Ref<Interaction>& note : visibleInteractions->All())
    if (note->IsBeingHandled() && !note->LogicComplete())
      interrupted = std::min(interrupted, note->Info().StartExecuteTime);
  return static_cast<float>(std::max(0.0, interrupted - gameConfig->Gameplay->RewindTimeWhenResuming));
}

// ---- Restart and retry

void SongBreaks::OnRestartButtonPressed() {
  screens->Confirm(IRhythmGameScreens::ConfirmationType::Restart,
                   {this, [this] { coroutineRunner->StartCoroutine(TransitionAndRetry(/*showIntro=*/false)); }}, {});
}

Task<> SongBreaks::Retry() { co_await PerformRetry(/*showSongIntro=*/true); }

Task<> SongBreaks::TransitionAndRetry(bool showIntro) {
  if (noxAudio) noxAudio->PostEvent(gameConfig->Audio->LoadingRhythmGameToRhythmGame());
  eventBus->Fire(PostAudioTrigger{gameConfig->Audio->GameplayUnpause()});  // the music sends no cues while it is paused
  co_await screens->ShowLoadingScreen();
  rhythmGameFlowListener->AbandonAttempt();
  co_await PerformRetry(showIntro);
  co_await screens->HideLoadingScreen();
  if (showIntro) co_return;
  while (gameController->CurrentState() == StateType::TutorialPopups) co_await NextFrame();
  if (gameController->CurrentState() == StateType::SongIntro) songIntro->StartGamePlay();
}

Task<> SongBreaks::PerformRetry(bool showSongIntro) {
  gameController->PrepareRetry(showSongIntro);
  haptics->Reset();
  beatmapInstance->SetupWithBeatmap(
      gameSetup->BeatMap.get(), gameSetup->BeatmapOverrideTemplate.get(),
      beatmapInstanceSetupCreator->CreateBeatmapInstanceSetup(gameSetup->BeatMap.get()));
  RebuildInteractions();
  if (totaliserEventTilesSystem) totaliserEventTilesSystem->Reset();
  co_await rhythmGameHUD->Reset(showSongIntro);
  rhythmGameHUD->Hide();
  failState->ResetFailState();
  waitForInput->Reset();
  if (missMarkers) missMarkers->Reset();
  beatmapPlayer->Reset();
  gameSetup->GenerateNewPlayId();
  streakVisuals->Scoring_UpdateStreakHUD();
  gameController->SetupGameBehaviours();
  streakVisuals->UpdateVisualsForInit();
  gameController->StartGame();
  rhythmGameHUD->SetShowCentralHUD(true);
  rhythmGameHUD->SetShowPauseButton(true);
  rhythmGameHUD->SetEnableRestartButton(!showSongIntro);
}

Task<> SongBreaks::RestartGameSetupSongTask() {
  co_await songStart->Load();
  beatmapPlayer->SetPlaying(false);
  musicPlayer->PlayNextMusic();
}

void SongBreaks::RebuildInteractions() {
  beatmapInstance->Refresh();
  mutatorController->RebuildMutators();
  visibleInteractions->Reset(0);
  gameInteractionController->CreateInteractions();
  interactionVisualFactory->UpdateVisualChangesForInteractions(gameInteractionController->Interactions());
  gameScoring->InteractionsChanged(gameInteractionController->Interactions());
  visibleInteractions->Reset(gameInteractionController->InteractionCount());
  ResetInputListener();
  gameScoring->ResetScore();
  rhythmGameHUD->MarkScoreDirtyForNextFrame();
  gameController->ResetCompletedInteractions();
  beatLineView->Reset();
}

void SongBreaks::ResetInputListener() {
  touches->Reset();
  lanes->ResetLaneFeedback();
}

// ---- Quitting

void SongBreaks::OnEndNowButtonPressed(Callback<> cancelled) {
  if (gameController->HasSongStarted() && !rhythmGameHUD->HasGonePastExpiryTime()) {
    screens->Confirm(IRhythmGameScreens::ConfirmationType::End, {this, &SongBreaks::GoStraightToResults}, cancelled);
    return;
  }
  if (IRhythmGameIntroHUD* intro = screens->IntroHUD(); intro && intro->IsAnimatingOutToGameplay()) return;
  eventBus->Fire(GameControllerAboutToQuitBeforeEnd{static_cast<int>(gameController->CurrentState())});
  rhythmGameFlowListener->QuitGameImmediately();
}

void SongBreaks::GoStraightToResults() {
  eventBus->Fire(PostAudioTrigger{gameConfig->Audio->GameplayUnpause()});
  eventBus->Fire(PostAudioTrigger{gameConfig->Audio->GameplayQuitSong()});
  gameController->EndSong(SongResultType::Fail);
}

// ---- Beatmap editor

void SongBreaks::PauseMusic() {
  if (noxAudio) noxAudio->PostEvent(gameConfig->Audio->PauseBeatmapEditorMusic());
  beatmapPlayer->SetPlaying(false);
}

void SongBreaks::ResumeMusic() {
  if (noxAudio) noxAudio->PostEvent(gameConfig->Audio->ResumeBeatmapEditorMusic());
  beatmapPlayer->SetPlaying(true);
}

void SongBreaks::SkipToTimeForBeatmapEditor(float time) {
  beatmapPlayer->SkipToTime(std::max(time, 0.0f));
  RebuildInteractionsForBeatmapEditorChange();
  beatmapPlayer->SetPlaying(true);
  beatmapPlayer->Update();  // updates the time at once
  gameController->ContinueFrom(gameController->SongTime());
}

}  // namespace lumaro
