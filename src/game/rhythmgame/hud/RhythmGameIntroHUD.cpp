#include "game/rhythmgame/hud/RhythmGameIntroHUD.h"

#include "game/app/GameObjectUtils.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/config/values/SongExtensions.h"
#include "game/rhythmgame/hud/RhythmGameHUDUtils.h"
#include "game/rhythmgame/play/SongIntro.h"
#include "game/services/ads/VideoAdShowHelper.h"
#include "game/services/cheats/ICheatUtils.h"
#include "game/text/SwayText.h"
#include "game/ui/images/SongArtworkElement.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/shapes/GradientCore.h"
#include "game/ui/tutorials/FtueUiElement.h"
#include "game/ui/widgets/GradeLight.h"
#include "game/ui/widgets/LevelBars.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/campaign/grades/GradingSystem.h"
#include "logic/requirements/Requirements.h"
#include "logic/song/GameSetup.h"
#include "model/config/beatmaps.h"
#include "model/config/calibration.h"
#include "model/config/game.h"
#include "model/config/onboarding.h"
#include "model/config/songs.h"
#include "model/vantor.model.h"
#include "model/vantor.model/ads.h"
#include "model/vantor.model/songs.h"

namespace lumaro {

void RhythmGameIntroHUD::Setup() {
  SetupButtons();
  SetupCalibrationButton();
  if (config::SongTemplate* song = gameSetup->BeatMap ? gameSetup->BeatMap->Song() : nullptr) {
    songTitle->SetLoc(song->SongTitleLoc());
    songArtist->SetLoc(song->SongArtistLoc());
    if (songArtwork) songArtwork->Setup(song);
    SetupColours(song);
  }
  if (const config::SongDifficulty* level = logic::GetDifficulty(gameSetup->BeatMap.get()))
    difficulty->SetLevel(level->difficulty);
  toggleState->Setup();
  toggleState->SetStateActive("FinalAttempt", false);
  toggleState->SetStateActive("HasFriendBrag", bool(gameSetup->FriendBrag));
  toggleState->SetStateActive("IsDeluxe", gameSetup->IsProMode);
  if (songIntro) songIntro->Settings.OnSequenceComplete.Add({this, &RhythmGameIntroHUD::OnSongIntroComplete});
  SetThumbs(/*leftDown=*/false, /*rightDown=*/false);
  RunToTheEnd(WaitThenSetupCentralHUD());
}

void RhythmGameIntroHUD::SetupCentralHUDArea() {
  if (!gameConfig) return;
  for (const Ref<SceneObject>& area : {centralHUDArea, albumArtworkAnimTargetPos})
    RhythmGameHUDUtils::SetupCentralHUDArea(area.get(), *gameConfig);
}

Task<> RhythmGameIntroHUD::WaitThenSetupCentralHUD() {
  co_await NextFrame();  // the canvas gets its size in this frame
  SetupCentralHUDArea();
}

void RhythmGameIntroHUD::SetupButtons() {
  quitButton->AddListener({this, [this] { OnQuitButtonPressedEvt.Dispatch(); }});
  quitButton->Owner()->SetActive(!gameSetup->HideExitDuringIntro);
  if (playButton) playButton->AddListener({this, [this] { OnPlayButtonPressedEvt.Dispatch(); }});
  // These two buttons are for developers. A debug tool can activate them.
  if (skipFtueButton) {
    skipFtueButton->AddListener({this, &RhythmGameIntroHUD::SkipFtue});
    skipFtueButton->Owner()->SetActive(false);
  }
  if (skipFtueAndUnlockAll) {
    skipFtueAndUnlockAll->AddListener(
        {this, [this] {
           cheatUtils->UnlockAllSongs(/*exclusions=*/false);
           SkipFtue();
         }});
    skipFtueAndUnlockAll->Owner()->SetActive(false);
  }
}

void RhythmGameIntroHUD::SkipFtue() {
  RunToTheEnd(cheatUtils->SkipTutorialThenMainMenuCoroutine(/*unlockSongs=*/true, /*targetStars=*/-1, /*minSongs=*/-1));
}

BackKey RhythmGameIntroHUD::OnBackKey() {
  if (!CanClose() || !quitButton->ActiveAndEnabled()) return BackKey::Stays;
  OnQuitButtonPressedEvt.Dispatch();
  return BackKey::Done;
}

void RhythmGameIntroHUD::SetupColours(const config::SongTemplate* song) {
  const Gradient gradient = SongExtensions::GetColorGradient(song);
  for (const Ref<Graphic>& graphic : songTintables) graphic->SetTint(gradient.Evaluate(0.5f));
  for (const Ref<GradientCore>& core : gradientCores)
    if (core) core->SetGradient(gradient);
}

void RhythmGameIntroHUD::SetupCalibrationButton() {
  const auto* settings =
      gameConfig->Calibration ? gameConfig->Calibration->ManualCalibrationCommonSettings.get() : nullptr;
  const bool offered =
      settings && requirements &&
      requirements->IsRequirementsMet(settings->ShowCalibrationButtonOnSongIntroScreen.get());
  SetActiveIfExists(calibrationButton, offered);
}

// ---- Transitions

Task<> RhythmGameIntroHUD::TransitionIn() {
  isClosing = false;
  SetupBestScore();
  SetupNextMilestone();
  SetupQuests();
  co_await animateIn->PlayCoroutine();
  if (thumbFtueUI && gameConfig->FtueConfig) RunWhileOpen(ShowThumbHelpLater());
}

Task<> RhythmGameIntroHUD::ShowThumbHelpLater() {
  co_await Wait(gameConfig->FtueConfig->songIntroThumbsShowAfterDuration);
  thumbFtueUI->ForceSetVisible(true);
}

void RhythmGameIntroHUD::Close(Callback<> onComplete) {
  isClosing = true;
  if (songIntro && songIntro->IsPlaying()) songIntro->Skip();
  UIScreen::Close(std::move(onComplete));
}

Task<> RhythmGameIntroHUD::TransitionOut() {
  if (animateOut) co_await animateOut->PlayCoroutine();
}

Task<> RhythmGameIntroHUD::AnimateToGameplay(Callback<> onComplete) {
  const InteractionLock lock(*eventBus, "RhythmGameIntroHUD - To Gameplay");
  for (const Ref<FlowMotion>& animation : animateOutOtherElements)
    if (animation) animation->PlayFromStart();
  if (animateOut) co_await animateOut->PlayCoroutine();
  if (onComplete) onComplete();
}

// ---- The score to beat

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

// Sets the text of the next milestone, but keeps it hidden.
void RhythmGameIntroHUD::SetupNextMilestone() {
  nextMilestoneObject->SetActive(false);
  if (!gameSetup->BeatmapTO || !grades || !nextMilestoneValueText) return;
  const config::BeatmapTemplate& beatmap = *gameSetup->BeatMap;
  const auto& ascending = grades->GetSortedGradesAscending(logic::GetBeatmapType(&beatmap));
  const config::Grade* current = grades->CalculateGradeFromScore(gameSetup->BeatmapTO->HighestScore.get(), beatmap);
  for (const auto& grade : ascending) {
    if (current && grade->rank <= current->rank) continue;
    nextMilestoneValueText->SetLoc(
        grades->GetRequiredScoreForGrade(&*grade, logic::GetDifficulty(&beatmap)).absoluteScore);
    return;
  }
}

// The game has no quests yet, so no song belongs to one.
void RhythmGameIntroHUD::SetupQuests() { toggleState->SetStateActive("HasQuest", false); }

// ---- The song intro

void RhythmGameIntroHUD::AnimateSongIntro(float delay) {
  introAnimationBusy = true;
  if (!songIntro) {
    // The animation would have shown the notes for the thumbs, and would have let the song start.
    if (introNotes) {
      introNotes->SetIntroInteractionAlpha(1);
      introNotes->AllowGameStart();
    }
    OnSongIntroComplete();
    return;
  }
  songIntro->Settings.Delay = delay;
  if (songIntro->IsCreated()) songIntro->Clean();  // it was created with another delay
  songIntro->Create(/*invokeReset=*/true);
  songIntro->PlayFromStart();
}

void RhythmGameIntroHUD::OnSongIntroComplete() { RunToTheEnd(FinishSongIntro()); }

Task<> RhythmGameIntroHUD::FinishSongIntro() {
  if (!isClosing && videoAdShowHelper && videoAdShowHelper->IsSwitchedOn(VideoAdInProgressType::StartSong))
    co_await videoAdShowHelper->ShowVideoAdFor(VideoAdInProgressType::StartSong);
  introAnimationBusy = false;
  if (triggerDispatcher) triggerDispatcher->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnRhythmGameIntroActive));
}

void RhythmGameIntroHUD::SetThumbs(bool leftDown, bool rightDown) {
  thumbState->SetStateActive("LeftThumbLoop", !leftDown);
  thumbState->SetStateActive("RightThumbLoop", !rightDown);
  thumbState->SetStateActive("LeftThumbDown", leftDown);
  thumbState->SetStateActive("RightThumbDown", rightDown);
}

}  // namespace lumaro
