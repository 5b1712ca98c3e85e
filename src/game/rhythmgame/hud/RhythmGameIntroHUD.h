#pragma once
#include "engine/ui/Graphic.h"
#include "game/rhythmgame/feedback/IRhythmGameHUD.h"
#include "game/ui/screens/UIScreen.h"

namespace lumaro::logic {
class GradingSystem;
class Requirements;
}  // namespace lumaro::logic

namespace lumaro {

class FlowMotion;
class FlowMultiToggle;
class FtueUiElement;
class GradeLight;
class GradientCore;
class ICheatUtils;
class LevelBars;
class SongArtworkElement;
class SongIntro;
class SwayText;
class UIButton;
class VideoAdShowHelper;
struct FtueTriggerEvent;

// The screen before a song. It shows the cover, the title, the score to beat and the positions for the thumbs.
class RhythmGameIntroHUD final : public UIScreen, public IRhythmGameIntroHUD {
 public:
  std::string AnalayticsTrackingName() const override { return "RhythmGameIntro"; }
  void Setup() override;
  void Enter(Callback<> onTransitionComplete) override { UIScreen::Enter(std::move(onTransitionComplete)); }
  void Close(Callback<> onComplete) override;  // ends a running song intro
  bool CanEnter() const override { return UIScreen::CanEnter(); }
  void AnimateSongIntro(float delay) override;
  bool IsAnimatingSongIntro() const override { return introAnimationBusy; }
  bool IsAnimatingOutToGameplay() const override { return State() == ScreenState::TransitioningOut; }
  void SetThumbs(bool leftDown, bool rightDown) override;
  Signal<>& QuitButtonPressed() override { return OnQuitButtonPressedEvt; }
  BackKey OnBackKey() override;  // does the same as the quit button if that is visible
  Task<> AnimateToGameplay(Callback<> onComplete);
  void SetupCentralHUDArea();  // moves the cover to the circle in which the score appears later
  void OnRectChanged() override { SetupCentralHUDArea(); }

  Signal<> OnPlayButtonPressedEvt, OnQuitButtonPressedEvt;

 protected:
  Task<> TransitionIn() override;
  Task<> TransitionOut() override;

 private:
  Task<> ShowThumbHelpLater();
  Task<> WaitThenSetupCentralHUD();
  void OnSongIntroComplete();
  Task<> FinishSongIntro();
  void SetupButtons();
  void SetupCalibrationButton();
  void SetupColours(const config::SongTemplate* song);
  void SetupBestScore();
  void SetupNextMilestone();
  void SetupQuests();
  void SkipFtue();

  Ref<UIButton> quitButton;
  Ref<UIButton> playButton, skipFtueButton, skipFtueAndUnlockAll;  // each can be null
  Ref<SceneObject> calibrationButton;
  Ref<FtueUiElement> thumbFtueUI;
  Ref<FlowMultiToggle> toggleState;
  Ref<FlowMotion> animateIn;
  Ref<FlowMotion> songIntro, animateOut;  // can be null
  std::vector<Ref<FlowMotion>> animateOutOtherElements;
  Ref<SceneObject> centralHUDArea,
      albumArtworkAnimTargetPos;        // can be null; both are placed on the circle of the score
  Ref<SongArtworkElement> songArtwork;  // can be null
  Ref<SwayText> songTitle, songArtist;
  Ref<SwayText> previousBestScoreLabel, nextMilestoneValueText;  // can be null
  Ref<SceneObject> nextMilestoneObject;
  Ref<GradeLight> previousBestScoreGrade;
  Ref<LevelBars> difficulty;
  std::vector<Ref<Graphic>> songTintables;
  std::vector<Ref<GradientCore>> gradientCores;
  Ref<FlowMultiToggle> thumbState;  // for each thumb a state while it is awaited, and one while it is on the screen

  Inject<logic::GameSetup> gameSetup;
  Inject<SongIntro> introNotes{optional};
  Inject<logic::GradingSystem> grades{optional};
  Inject<logic::Requirements> requirements{optional};
  Inject<ICheatUtils> cheatUtils{optional};
  Inject<Signal<FtueTriggerEvent>> triggerDispatcher{optional};
  Inject<VideoAdShowHelper> videoAdShowHelper{optional};
  bool introAnimationBusy = false;  // true until the song intro and the video ad after it have ended
  bool isClosing = false;

 public:
  using Self = RhythmGameIntroHUD;
  using Authored =
      Fields<UIScreen, &Self::quitButton, &Self::playButton, &Self::skipFtueButton, &Self::skipFtueAndUnlockAll,
             &Self::calibrationButton, &Self::thumbFtueUI, &Self::toggleState, &Self::animateIn, &Self::songIntro,
             &Self::animateOut, &Self::animateOutOtherElements, &Self::centralHUDArea, &Self::albumArtworkAnimTargetPos,
             &Self::songArtwork, &Self::songTitle, &Self::songArtist, &Self::previousBestScoreLabel,
             &Self::nextMilestoneValueText, &Self::nextMilestoneObject, &Self::previousBestScoreGrade,
             &Self::difficulty, &Self::songTintables, &Self::gradientCores, &Self::thumbState>;
};

}  // namespace lumaro
