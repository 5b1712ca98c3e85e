#include "game/rhythmgame/play/SongBreaks.h"

#include "core/text/Decimals.h"
#include "game/audio/NoxAudio.h"
#include "game/rhythmgame/feedback/IRhythmGameHUD.h"
#include "game/rhythmgame/music/BeatmapPlayer.h"
#include "game/rhythmgame/notes/Interaction.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/IRhythmGameFlowListener.h"
#include "game/rhythmgame/play/SongIntro.h"
#include "game/rhythmgame/play/SongRewind.h"
#include "game/rhythmgame/play/SongStart.h"
#include "game/rhythmgame/play/TouchRouting.h"
#include "game/rhythmgame/play/VisibleInteractions.h"
#include "game/rhythmgame/play/WaitForInput.h"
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
}

// ---- Pause

void SongBreaks::OnPauseButtonPressed() {
  if (!touches->AreTouchesCurrentlyOnInteractions()) HandlePause();
}

// Also works while the song is being resumed. It then stays paused, and resumes at the same time.
void SongBreaks::HandlePause() {
  const StateType state = gameController->CurrentState();
  const bool isWaiting = state == StateType::WaitingForInputOnInteractions;
  if (state == StateType::Playing || isWaiting) timeToResumeAt.reset();
  else if (!IsResuming()) return;
  if (isWaiting) waitForInput->StopAgainLater();
  gameController->SetState(StateType::Paused);
}

bool SongBreaks::IsResuming() const {
  return gameController->CurrentState() == StateType::Paused && rhythmGameHUD->HudState() == HudState::Playing;
}

void SongBreaks::OnResumeButtonPressed() {
  if (gameController->CurrentState() != StateType::Paused || IsResuming()) return;
  if (!timeToResumeAt) timeToResumeAt = TimeToResumeAt();
  const float timeToRewindIn = songRewind->TimeToRewindIn();
  Logger::LogCh(
      "Audio",
      Concat("GameController::ResumeFromPause(", Decimals(*timeToResumeAt, 2), ", ", Decimals(timeToRewindIn, 2), ")"));
  rhythmGameHUD->SetHudState(HudState::Playing);
  coroutineRunner->StartCoroutine(songRewind->RewindAndResumeAtTime(*timeToResumeAt, timeToRewindIn));
}

// If the player was holding a note when the app went to the background, the song continues before its start.
float SongBreaks::TimeToResumeAt() const {
  double interrupted = gameController->SongTime();
  for (const Ref<Interaction>& note : visibleInteractions->Held())
    interrupted = std::min(interrupted, note->Info().StartExecuteTime);
  return ShortlyBefore(interrupted);
}

float SongBreaks::ShortlyBefore(double songTime) const {
  return static_cast<float>(std::max(0.0, songTime - gameConfig->Gameplay->RewindTimeWhenResuming));
}

// Notes that were held at the old time no longer matter.
void SongBreaks::OnSkippedTo(double songTime) {
  if (gameController->CurrentState() == StateType::Paused) timeToResumeAt = ShortlyBefore(songTime);
}

// ---- Restart and retry

void SongBreaks::OnRestartButtonPressed(Callback<> cancelled) {
  screens->Confirm(
      IRhythmGameScreens::ConfirmationType::Restart,
      {this, [this] { coroutineRunner->StartCoroutine(TransitionAndRetry(/*showIntro=*/false, {})); }}, cancelled);
}

void SongBreaks::Retry(Func<Task<>> closeResults) {
  gameController->SetState(StateType::Retrying);
  coroutineRunner->StartCoroutine(TransitionAndRetry(/*showIntro=*/true, std::move(closeResults)));
}

Task<> SongBreaks::TransitionAndRetry(bool showIntro, Func<Task<>> closeResults) {
  if (noxAudio) noxAudio->PostEvent(gameConfig->Audio->LoadingRhythmGameToRhythmGame());
  eventBus->Fire(PostAudioTrigger{gameConfig->Audio->GameplayUnpause()});  // the music sends no cues while it is paused
  co_await screens->ShowLoadingScreen();
  if (closeResults) co_await closeResults();
  rhythmGameFlowListener->AbandonAttempt();
  co_await songStart->BeginAgain(showIntro);
  co_await screens->HideLoadingScreen();
  if (showIntro) co_return;
  while (gameController->CurrentState() == StateType::TutorialPopups) co_await NextFrame();
  if (gameController->CurrentState() == StateType::SongIntro) songIntro->StartGamePlay();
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
  songStart->RebuildInteractions();
  beatmapPlayer->SetPlaying(true);
  beatmapPlayer->Update();  // updates the time at once
  gameController->ContinueFrom(gameController->SongTime());
}

}  // namespace lumaro
