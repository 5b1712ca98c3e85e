#pragma once
#include "game/rhythmgame/play/IRhythmGameHUD.h"
#include "game/ui/screens/UIScreen.h"

namespace lumaro::logic {
class GradingSystem;
class Requirements;
}  // namespace lumaro::logic

namespace lumaro {

class GradeRings;
class FtueUiElement;
class LevelBars;
class SongIntro;
class SwayText;
class UIButton;
class VideoAdShowHelper;
struct FtueTriggerEvent;

// Before the song: what is played, what there is to beat, and where the thumbs go.
class RhythmGameIntroHUD final : public UIScreen, public IRhythmGameIntroHUD {
 public:
  std::string AnalayticsTrackingName() const override { return "RhythmGameIntro"; }
  void Setup() override;
  void Enter(Callback<> onTransitionComplete) override { UIScreen::Enter(std::move(onTransitionComplete)); }
  void Close(Callback<> onComplete) override { UIScreen::Close(std::move(onComplete)); }
  bool CanEnter() const override { return UIScreen::CanEnter(); }
  void AnimateSongIntro(float delay) override;
  bool IsAnimatingSongIntro() const override { return introAnimationBusy; }
  bool IsAnimatingOutToGameplay() const override { return State() == ScreenState::TransitioningOut; }
  void SetThumbs(bool leftDown, bool rightDown) override;
  Signal<>& QuitButtonPressed() override { return OnQuitButtonPressedEvt; }
  BackKey OnBackKey() override {
    if (!CanClose()) return BackKey::Stays;
    OnQuitButtonPressedEvt.Dispatch();
    return BackKey::Done;
  }

  Signal<> OnQuitButtonPressedEvt;

 protected:
  Task<> TransitionIn() override;
  Task<> TransitionOut() override;

 private:
  Task<> HelpWhoHesitates();
  Task<> ShowIntroNotes(float delay);
  void OnSongIntroComplete();
  void SetupCalibrationButton();
  void SetupBestScore();
  Task<> Fade(float from, float to, float seconds);

  Ref<UIButton> quitButton;
  Ref<SceneObject> calibrationButton;
  Ref<FtueUiElement> thumbFtueUI;
  Ref<CanvasGroup> fader;
  Ref<SwayText> songTitle, songArtist, previousBestScoreLabel;
  Ref<GradeRings> previousBestScoreGrade;
  Ref<LevelBars> difficulty;
  Ref<SceneObject> leftThumbHint, rightThumbHint;  // seen while a thumb is missing

  Inject<logic::GameSetup> gameSetup;
  Inject<logic::GradingSystem> grades{optional};
  Inject<logic::Requirements> requirements{optional};
  Inject<Signal<FtueTriggerEvent>> triggerDispatcher{optional};
  Inject<SongIntro> songIntro;
  Inject<VideoAdShowHelper> videoAdShowHelper{optional};
  bool introAnimationBusy = false;

 public:
  using Authored = Fields<
      UIScreen, &RhythmGameIntroHUD::thumbFtueUI, &RhythmGameIntroHUD::quitButton, &RhythmGameIntroHUD::fader,
      &RhythmGameIntroHUD::songTitle, &RhythmGameIntroHUD::songArtist, &RhythmGameIntroHUD::previousBestScoreLabel,
      &RhythmGameIntroHUD::previousBestScoreGrade, &RhythmGameIntroHUD::difficulty, &RhythmGameIntroHUD::leftThumbHint,
      &RhythmGameIntroHUD::rightThumbHint, &RhythmGameIntroHUD::calibrationButton>;
};

}  // namespace lumaro
