#include "game/rhythmgame/play/GameController.h"

#include "game/app/contexts/PauseResumeOrRestartEvent.h"
#include "game/app/events/SongPlayingEvent.h"
#include "game/config/AppConfig.h"
#include "game/config/DeveloperSettings.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/feedback/IRhythmGameHUD.h"
#include "game/rhythmgame/feedback/StreakVisuals.h"
#include "game/rhythmgame/music/BeatmapPlayer.h"
#include "game/rhythmgame/music/MusicPlayer.h"
#include "game/rhythmgame/music/MusicPlayerPlaybackTime.h"
#include "game/rhythmgame/notes/GameInteractionController.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/play/FailState.h"
#include "game/rhythmgame/play/GameBehaviourController.h"
#include "game/rhythmgame/play/GameBehaviourOptions.h"
#include "game/rhythmgame/play/HookCustomActions.h"
#include "game/rhythmgame/play/IReaperGameController.h"
#include "game/rhythmgame/play/IRhythmGameFlowListener.h"
#include "game/rhythmgame/play/SongBreaks.h"
#include "game/rhythmgame/play/SongIntro.h"
#include "game/rhythmgame/play/WaitForInput.h"
#include "game/rhythmgame/track/IRhythmGameTrack.h"
#include "model/vantor.commands/song.h"

namespace lumaro {

using HudState = IRhythmGameHUD::StateType;
using GameBehaviour = logic::GameSetup::GameBehaviour;
using MusicState = MusicPlayer::eMusicState;
using MusicListener = MusicPlayer::eStateListenerType;

static constexpr float kSkippedInTick = 0.2f;  // seconds of a song that completes itself

// ---- Setup and end

void GameController::OnInjected() {
  updater->AddUpdatable(this);
  developerSettings->DebugSettings_SoftFailOverride.AddListener(this, /*fireImmediately=*/false);
  if (appPauseOrRestartListener) appPauseOrRestartListener->Add(this, &GameController::OnPauseResumeOrRestartEvent);
}

void GameController::OnDiDestroyed() { GameOverlayAnimAction::GameDestroyed(); }

void GameController::Initialise() {
  rhythmGameHUD->Setup();
  songBreaks->SetupUI();
  if (IRhythmGameIntroHUD* intro = screens->IntroHUD()) {
    intro->Setup();
    if (songIntro->ShowIntro()) intro->Enter();
  }
  if (IRhythmGameMissedUI* missed = screens->MissedUI()) missed->Setup();
  if (IRhythmGameAccuracyFeedback* feedback = screens->AccuracyFeedback()) {
    feedback->Setup();
    rhythmGameHUD->TryTrackAccuracyFeedbackUI(*feedback);
  }
}

void GameController::StartGame() {
  attempt = {};
  SetupGameBehaviours();
  SetState(StateType::TutorialPopups);
  isReadyToTick = true;
}

void GameController::SetupGameBehaviours() {
  gameBehaviourOptions->Set({});
  if (!HideAllFTUEBehaviours()) gameBehaviourController->SetupGameBehaviours();
  if (BeatmappingMode()) gameBehaviourOptions->FailOnMiss = gameBehaviourOptions->FailOnWrongTap = false;
}

// ---- State of the song

double GameController::SongTime() const {
  if (!attempt.hasSongStarted) return 0;  // the calibration may be using the clock
  return gameSetup->Behaviour == GameBehaviour::StartAndAutoComplete
             ? attempt.mockedSongTime
             : beatmapPlayer->SongTime();
}

double GameController::SongCompleteTime() const {
  return gameInteractionController->LatestTimeReleventToInteractions() + TIME_AFTER_LAST_INTERACTION_FOR_SONG_OUTRO;
}

bool GameController::BeatmappingMode() const {
  return IsPlayedByWorkstation() || developerSettings->DebugSettings_BeatmappingMode.Value();
}

bool GameController::IsPlayedByWorkstation() const {
  return reaperGameController && reaperGameController->ReaperConnected();
}

bool GameController::HideAllFTUEBehaviours() const { return BeatmappingMode() || !AppProfile::IsDefaultStartupType(); }

config::SongTemplate* GameController::CurrentSongTemplate() const { return beatmapInstance->SongTemplate().get(); }

void GameController::InteractionComplete(const Interaction& note) { interactionsNotCompleted.erase(note.Info().Id); }

void GameController::ResetCompletedInteractions() {
  interactionsNotCompleted.clear();
  for (const Ref<Interaction>& note : gameInteractionController->Interactions())
    interactionsNotCompleted.insert(note->Info().Id);
}

Ref<RhythmGameResult> GameController::GetResult() const {
  Ref<RhythmGameResult> result = New<RhythmGameResult>();
  result->GameSetup = gameSetup.get();
  result->Beatmap = gameSetup->BeatMap;
  result->ResultType = attempt.songResultType;
  result->ScoreTypeCounts = gameScoring->ScoreTypeCounts();
  result->InteractionTypeCounts = gameScoring->InteractionTypeCounts();
  result->ScoreForInteractions = gameScoring->InteractionScore();
  result->ScoreForStages = gameScoring->StageScore();
  result->AbsoluteMaxScoreForStages = gameScoring->AbsoluteMaxScoreForStages();
  result->CheckpointReached = gameScoring->StageCount();
  result->MaxStreak = gameScoring->MaxScoringStreak();
  result->MaxStreakMultiplier = gameScoring->MaxStreakMultiplier();
  return result;
}

// ---- States

void GameController::SetState(StateType newState) {
  StateType previous = std::exchange(state, newState);
  ++stateChanges;
  Logger::LogCh("Game", "GameController::SetState", EnumName(newState));
  if (newState != previous) timeInState = 0;
  StartState(previous);
  eventBus->Fire(SongPlayingEvent{.IsPlaying = newState == StateType::Playing});
  eventBus->Fire(GameControllerStateChangedEvent{newState, previous});
}

void GameController::EndSong(SongResultType resultType) {
  attempt.songResultType = resultType;
  SetState(StateType::Results);
}

void GameController::StartState(StateType previousState) {
  switch (state) {
    case StateType::TutorialPopups: songIntro->StartStateTutorialPopups(); break;
    case StateType::SongIntro: songIntro->StartStateSongIntro(); break;
    case StateType::WaitingForStart:
      rhythmGameFlowListener->HandleGameStart();
      musicPlayer->ListenForMusicPlayerStateChange(
          MusicState::Game, MusicListener::OneOff, {this, [this](MusicState) { OnGameMusicStarted(); }});
      break;
    case StateType::Playing: StartStatePlaying(previousState); break;
    case StateType::Paused: StartStatePaused(); break;
    case StateType::Failed: failState->StartStateFailed(); break;
    case StateType::RewindForMiss: failState->EnterRewindForMissState(); break;
    case StateType::SongCompleteWaitingForResults:
      rhythmGameHUD->SetShowPauseButton(false);
      timeWaitingForResults = 0;
      if (gameSetup->Behaviour == GameBehaviour::StartAndAutoComplete) EndSong(SongResultType::TotallyComplete);
      else
        musicPlayer->ListenForMusicPlayerStateChange(
            MusicState::Results, MusicListener::OneOff, {this, [this](MusicState) { OnResultsMusicStarted(); }});
      break;
    case StateType::Results: StartStateFinished(); break;
    case StateType::Initialising:
    case StateType::WaitingForInputOnInteractions:
    case StateType::CompleteTimeToQuit:
    case StateType::Retrying: break;
  }
}

// This pauses the song even while the player holds a note, because the app is in the background and the touch has
// ended. The pause button does not do that.
void GameController::OnPauseResumeOrRestartEvent(const PauseResumeOrRestartEvent& event) {
  if (event.Action == PauseResumeOrRestart::Paused) songBreaks->HandlePause();
}

void GameController::OnGameMusicStarted() {
  if (state != StateType::WaitingForStart) return;
  SetState(StateType::Playing);
  if (!IsPlayedByWorkstation()) return;
  musicPlayerPlaybackTime->IsPausedExternally = true;
  songBreaks->PauseMusic();
}

void GameController::OnResultsMusicStarted() {
  if (state == StateType::SongCompleteWaitingForResults) EndSong(SongResultType::TotallyComplete);
}

void GameController::StartStatePaused() {
  beatmapPlayer->SetPlaying(false);
  rhythmGameHUD->SetShowPauseButton(false);
  if (!rhythmGameFlowListener->CanRestart()) rhythmGameHUD->SetEnableRestartButton(false);
  rhythmGameHUD->SetHudState(HudState::Paused);
}

void GameController::StartStatePlaying(StateType previousState) {
  attempt.hasSongStarted = true;
  beatmapPlayer->SetPlaying(true);
  if (previousState == StateType::Paused) {
    rhythmGameHUD->SetShowPauseButton(true);
    rhythmGameHUD->SetShowCentralHUD(true);
  }
  if (!std::exchange(attempt.isHudShown, true)) rhythmGameHUD->Show();
  rhythmGameHUD->SetHudState(HudState::Playing);
  rhythmGameHUD->SetEnableRestartButton(true);
  if (gameSetup->Behaviour == GameBehaviour::StartAndAutoComplete)
    coroutineRunner->StartCoroutine(ForceSkipToEndOfSong());
}

Task<> GameController::ForceSkipToEndOfSong() {
  co_await Wait(20);
  if (state != StateType::Playing) co_return;
  SetState(StateType::Results);
  Logger::ErrorCh("BeatMap", 0, "Beatmap Failed To End:", gameSetup->BeatMap->idLabel);
}

void GameController::StartStateFinished() {
  if (missMarkers) missMarkers->Reset();
  rhythmGameFlowListener->HandleGameOver(
      GetResult(), {songBreaks.get(), &SongBreaks::Retry}, {this, [this] { SetState(StateType::CompleteTimeToQuit); }});
}

void GameController::DisableBeingAbleToStartGamePlay() {
  waitForInput->Clear();
  SetState(StateType::Paused);
}

// ---- Ticks

void GameController::Update() {
  if (!isReadyToTick) return;
  timeSinceTick += FrameClock::Current().DeltaTime();
  if (timeSinceTick >= MinimumFrameTime) TickGameController(std::exchange(timeSinceTick, 0.f));
}

void GameController::TickGameController(float deltaTime) {
  timeInState += deltaTime;
  if (gameSetup->Behaviour == GameBehaviour::StartAndAutoComplete)
    attempt.mockedSongTime = state == StateType::Playing ? attempt.mockedSongTime + kSkippedInTick : 0;
  streakVisuals->DispatchQueued();
  double songTime = SongTime();
  beatLineView->Tick(songTime);
  TickState(songTime);
  gameBehaviourController->Tick({state == StateType::Playing ? deltaTime : 0, songTime});
}

void GameController::TickState(double songTime) {
  switch (state) {
    case StateType::TutorialPopups:
      if (!songIntro->ShowIntro() && !songIntro->IsWaitingForTutorials()) {
        SetState(StateType::SongIntro);
        break;
      }
      [[fallthrough]];
    case StateType::SongIntro:
      trackView->Tick(songTime);
      songIntro->RaisePerfectZone();
      targetView->Tick(songTime);
      songIntro->TickIntroInteractionVisuals(songTime);
      if (state == StateType::SongIntro) songIntro->TickSongIntro(songTime, timeInState);
      break;
    case StateType::WaitingForStart: TickWaitingForStart(songTime); break;
    case StateType::Playing: TickPlaying(songTime); break;
    case StateType::Paused:
      gameInteractionController->TickVisuals(songTime);
      songIntro->TickIntroInteractionVisuals(songTime);  // else the rewind would start them again
      break;
    case StateType::WaitingForInputOnInteractions:
      TickTrack(songTime);
      waitForInput->TickWaitingForInputOnInteractions();
      break;
    case StateType::Failed:
    case StateType::RewindForMiss: TickTrack(songTime); break;
    case StateType::SongCompleteWaitingForResults: TickSongCompleteWaitingForResults(songTime); break;
    case StateType::Initialising:
    case StateType::Results:
    case StateType::CompleteTimeToQuit:
    case StateType::Retrying: break;
  }
}

void GameController::TickTrack(double songTime) {
  trackView->Tick(songTime);
  if (missMarkers) missMarkers->Tick(songTime);
  gameInteractionController->TickVisuals(songTime);
}

void GameController::TickPlaying(double songTime) {
  trackView->Tick(songTime);
  if (missMarkers) missMarkers->Tick(songTime);
  targetView->Tick(songTime);
  if (IRhythmGameAccuracyFeedback* words = screens->AccuracyFeedback()) words->Tick(songTime);
  if (waitForInput->StopForBlockAndStop(songTime)) return;  // first, because a long frame would miss the note
  TickInteractionLogic(songTime);
  gameInteractionController->TickVisuals(songTime);
  songIntro->TickIntroInteractionVisuals(songTime);
  if (!failState->HandleFailures(songTime)) return;
  if ((AllInteractionsComplete() || songTime >= SongCompleteTime()) && !BeatmappingMode())
    SetState(StateType::SongCompleteWaitingForResults);
}

void GameController::AdvanceLogicTo(double songTime) {
  if (songTime > attempt.lastLogicTime && gameInteractionData->ApplyTouchTimestampOffsets())
    TickInteractionLogic(songTime);
}

void GameController::ContinueFrom(double songTime) {
  gameInteractionController->PassOverUntil(songTime);
  attempt.lastLogicTime = songTime;
}

// The player can only touch visible notes. After a long frame, the notes are ticked in several steps, so that each of
// them becomes visible.
void GameController::TickInteractionLogic(double songTime) {
  constexpr double kLongestStep = 0.2;  // seconds; much shorter than the time for which a note is visible
  while (songTime - attempt.lastLogicTime > kLongestStep) {
    attempt.lastLogicTime += kLongestStep;
    gameInteractionController->TickLogic(attempt.lastLogicTime);
    gameInteractionController->TickVisuals(attempt.lastLogicTime);
  }
  attempt.lastLogicTime = songTime;
  gameInteractionController->TickLogic(songTime);
}

void GameController::TickWaitingForStart(double songTime) {
  songIntro->TickIntroInteractionVisuals(songTime);
  if (timeInState < kLongestWaitForCue) return;
  if (!musicPlayerPlaybackTime->IsAudioEngineMusicPlaying()) {
    if (timeInState < kLongestWaitForMusic) return;
    throw Error("The music does not play");  // the session restarts, and starts the music system again
  }
  Logger::WarnCh("Audio", "The music plays, but its start cue did not arrive. The game starts without it");
  OnGameMusicStarted();
}

void GameController::TickSongCompleteWaitingForResults(double songTime) {
  TickTrack(songTime);
  timeWaitingForResults += FrameClock::Current().DeltaTime();
  if (timeWaitingForResults <= 10) return;
  Logger::WarnCh("Game", "Too much time passed when waiting for results so moving on manually");
  EndSong(SongResultType::TotallyComplete);
}

// ---- For developers

void GameController::SkipToNearlyEndOfSong() {
  if (PrepareSkip()) OnSkippedTo(beatmapPlayer->SkipToEnd(-2));
}

void GameController::SkipToEndOfSong() {
  if (PrepareSkip()) OnSkippedTo(beatmapPlayer->SkipToEnd(0));
}

void GameController::SkipAhead(float seconds) {
  if (PrepareSkip()) OnSkippedTo(beatmapPlayer->SkipAhead(seconds));
}

// A paused song continues from its new time when the pause ends. The console pauses a song that plays itself.
bool GameController::PrepareSkip() {
  if (state == StateType::WaitingForInputOnInteractions) waitForInput->GoOnWithoutInput();
  if (state != StateType::Playing && state != StateType::Paused) return false;
  gameBehaviourOptions->BlockAndStop = false;
  return true;
}

void GameController::OnSkippedTo(double songTime) {
  songBreaks->OnSkippedTo(songTime);
  failState->OnSkippedTo(songTime);
}

}  // namespace lumaro
