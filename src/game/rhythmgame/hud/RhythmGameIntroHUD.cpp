#include "game/rhythmgame/hud/RhythmGameIntroHUD.h"

#include "engine/ui/CanvasGroup.h"
#include "game/app/GameObjectUtils.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/rhythmgame/play/SongIntro.h"
#include "game/services/ads/VideoAdShowHelper.h"
#include "game/text/SwayText.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/theme/GradeRings.h"
#include "game/ui/theme/LevelBars.h"
#include "game/ui/tutorials/FtueUiElement.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/requirements/Requirements.h"
#include "logic/song/GameSetup.h"
#include "logic/song/GradingSystem.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/config/onboarding.h"
#include "model/config/songs.h"
#include "model/vantor.model.h"

namespace lumaro {

static constexpr float kFadeIn = 0.35f, kFadeOut = 0.2f, kNotesAppear = 0.5f;  // seconds

void RhythmGameIntroHUD::Setup() {
  if (quitButton) {
    quitButton->AddListener({this, [this] { OnQuitButtonPressedEvt.Dispatch(); }});
    quitButton->Owner()->SetActive(!gameSetup->HideExitDuringIntro);
  }
  const config::SongTemplate* song = gameSetup->BeatMap ? gameSetup->BeatMap->Song() : nullptr;
  if (song && songTitle) songTitle->SetLoc(song->SongTitleLoc());
  if (song && songArtist) songArtist->SetLoc(song->SongArtistLoc());
  const config::SongDifficulty* level = difficulty ? logic::GetDifficulty(gameSetup->BeatMap.get()) : nullptr;
  if (level) difficulty->SetLevel(level->difficulty);
  SetupCalibrationButton();
  SetThumbs(false, false);
}

void RhythmGameIntroHUD::SetupCalibrationButton() {
  const auto* settings =
      gameConfig->Calibration ? gameConfig->Calibration->ManualCalibrationCommonSettings.get() : nullptr;
  const bool offered =
      settings && requirements &&
      requirements->IsRequirementsMet(settings->ShowCalibrationButtonOnSongIntroScreen.get());
  SetActiveIfExists(calibrationButton, offered);
}

Task<> RhythmGameIntroHUD::TransitionIn() {
  SetupBestScore();
  co_await Fade(0, 1, kFadeIn);
  if (thumbFtueUI && gameConfig->FtueConfig) StartCoroutine(HelpWhoHesitates());
}

Task<> RhythmGameIntroHUD::HelpWhoHesitates() {
  co_await Wait(gameConfig->FtueConfig->songIntroThumbsShowAfterDuration);
  if (State() == ScreenState::Active) thumbFtueUI->ForceSetVisible(true);
}

Task<> RhythmGameIntroHUD::TransitionOut() { co_await Fade(1, 0, kFadeOut); }

Task<> RhythmGameIntroHUD::Fade(float from, float to, float seconds) {
  for (float passed = 0; passed < seconds; passed += FrameClock::Current().DeltaTime()) {
    if (fader) fader->SetAlpha(from + (to - from) * passed / seconds);
    co_await NextFrame();
  }
  if (fader) fader->SetAlpha(to);
}

void RhythmGameIntroHUD::SetupBestScore() {
  const config::BeatmapScore* best = gameSetup->BeatmapTO ? gameSetup->BeatmapTO->HighestScore.get() : nullptr;
  if (best && best->absoluteScore <= 0) best = nullptr;
  if (previousBestScoreLabel && best) previousBestScoreLabel->SetLoc(best->absoluteScore);
  else if (previousBestScoreLabel) previousBestScoreLabel->SetLoc("new-song");
  if (!previousBestScoreGrade) return;
  const config::Grade* grade = best && grades ? grades->CalculateGradeFromScore(best, *gameSetup->BeatMap) : nullptr;
  SetActiveIfExists(previousBestScoreGrade->Owner(), grade != nullptr);
  if (grade) previousBestScoreGrade->SetGrade(static_cast<float>(grade->rank));
}

void RhythmGameIntroHUD::AnimateSongIntro(float delay) {
  introAnimationBusy = true;
  coroutineRunner->StartCoroutine(ShowIntroNotes(delay));
}

Task<> RhythmGameIntroHUD::ShowIntroNotes(float delay) {
  co_await Wait(delay);
  for (float passed = 0; passed < kNotesAppear; passed += FrameClock::Current().DeltaTime()) {
    songIntro->SetIntroInteractionAlpha(passed / kNotesAppear);
    co_await NextFrame();
  }
  songIntro->SetIntroInteractionAlpha(1);
  songIntro->AllowGameStart();
  if (videoAdShowHelper && videoAdShowHelper->IsSwitchedOn(VideoAdInProgressType::StartSong))
    co_await videoAdShowHelper->ShowVideoAdFor(VideoAdInProgressType::StartSong);
  OnSongIntroComplete();
}

void RhythmGameIntroHUD::OnSongIntroComplete() {
  introAnimationBusy = false;
  if (triggerDispatcher) triggerDispatcher->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnRhythmGameIntroActive));
}

void RhythmGameIntroHUD::SetThumbs(bool leftDown, bool rightDown) {
  SetActiveIfExists(leftThumbHint, !leftDown);
  SetActiveIfExists(rightThumbHint, !rightDown);
}

}  // namespace lumaro
