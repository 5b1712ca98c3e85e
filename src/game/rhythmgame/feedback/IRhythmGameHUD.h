#pragma once
#include "core/math/Vec.h"
#include "engine/EngineClasses.h"
#include "game/rhythmgame/feedback/MissedFeedbackController.h"
#include "game/rhythmgame/scoring/ScoreInteractionResult.h"

// The interfaces between the GameController and the screens in front of a song.
namespace lumaro {

enum class StreakMilestoneChangeType { Init, LevelUp, StreakCounterReached, Reduced, Reset };

class IRhythmGameAccuracyFeedback;

// The HUD with the score, the streak and the pause screen. It exists during the whole song.
class IRhythmGameHUD {
 public:
  enum class StateType { Init, Paused, Playing };
  virtual ~IRhythmGameHUD() = default;

  virtual void Setup() = 0;
  // Shows the points of an event next to this feedback.
  virtual void TryTrackAccuracyFeedbackUI(IRhythmGameAccuracyFeedback& feedback) {}
  virtual void Show() = 0;
  virtual void Hide() = 0;
  virtual Task<> Reset(bool animateIntro) = 0;  // called before the song is played again

  virtual StateType HudState() const = 0;
  virtual void SetHudState(StateType state) = 0;
  virtual void SetShowCentralHUD(bool show) = 0;
  virtual void SetShowPauseButton(bool show) = 0;
  virtual void SetEnableRestartButton(bool enable) = 0;

  virtual void MarkScoreDirtyForNextFrame() = 0;
  virtual void SetStreakCount(int streakCount) = 0;
  virtual void SetStreakMilestone(
      StreakMilestoneChangeType type, const StreakColorData& previous, const StreakColorData& current,
      const StreakColorData& next, const StreakColorData& nextMultiplier) = 0;
  virtual void ShowStarCollectedEvent(Vec3 screenPosition, int starIndex) = 0;
  virtual bool HasGonePastExpiryTime() const = 0;  // true if the song would end after its event
  virtual void ForceShowAsExpired() = 0;           // after this, the player can only leave the song

  // Fired when the player presses a button.
  virtual Signal<>& PauseButtonPressed() = 0;
  virtual Signal<>& ResumeButtonPressed() = 0;
  // The listener calls the argument if the player stays.
  virtual Signal<Callback<>>& RestartGame() = 0;
  virtual Signal<Callback<>>& EndGame() = 0;
};

// The texts in front of the track, for example for judgements and streaks.
class IRhythmGameAccuracyFeedback {
 public:
  virtual ~IRhythmGameAccuracyFeedback() = default;
  virtual void Setup() = 0;
  virtual void Tick(double songTime) = 0;
  virtual RectTransform* SpawnPosition() const { return nullptr; }  // the position for these texts
  virtual void ShowFeedback(Interaction& interaction, ScoreType scoreType, ScoreTypeTiming timing, int streakCount) = 0;
  virtual void ShowWrongLaneFeedback() = 0;
  virtual void ShowCompletelyMissedInteractionFeedback(const std::vector<Ref<Interaction>>& missedInteractions) = 0;
  virtual void ShowFailedToCompleteInteractionFeedback(const std::vector<Ref<Interaction>>& interactions) = 0;
  virtual void ShowStageComplete(int stage) = 0;
  virtual void ShowStreakMilestone(const StreakColorData& streak, int streakAmount) = 0;
  virtual void ShowStreakReduction(const StreakColorData& streak) = 0;
  virtual void ShowStreakReset() = 0;
};

// Explains why a song has failed.
class IRhythmGameMissedUI {
 public:
  virtual ~IRhythmGameMissedUI() = default;
  virtual void Setup() = 0;
  virtual void Reset() = 0;  // also closes the screen
  // For touches in the wrong place.
  virtual void ShowInteractionsMissed(const std::vector<Ref<Interaction>>& missedInteractions) = 0;
  // For notes that were not touched, or not held to their end.
  virtual void ShowInteractionsLeftScreen(const std::vector<Ref<Interaction>>& missedInteractions) = 0;
};

// The screen before a song. The player puts both thumbs on it.
class IRhythmGameIntroHUD {
 public:
  virtual ~IRhythmGameIntroHUD() = default;
  virtual void Setup() = 0;
  virtual void Enter(Callback<> onTransitionComplete = {}) = 0;
  virtual void Close(Callback<> onComplete = {}) = 0;
  virtual bool CanEnter() const = 0;
  virtual void AnimateSongIntro(float delay) = 0;
  virtual bool IsAnimatingSongIntro() const = 0;
  virtual bool IsAnimatingOutToGameplay() const = 0;
  virtual void SetThumbs(bool leftDown, bool rightDown) = 0;
  virtual Signal<>& QuitButtonPressed() = 0;
};

// Darkens the far part of the track while a tutorial explains something.
class IRhythmGameTutorialOverlay {
 public:
  enum class TextInstruction {
    FirstPlay_WaitForIt,
    Countdown_5,
    Countdown_4,
    Countdown_3,
    Countdown_2,
    Countdown_1,
    Countdown_TapNow,
    Instructions_PerfectZone,
    GenericText
  };
  virtual ~IRhythmGameTutorialOverlay() = default;
  virtual int Show(bool useFastShow) = 0;  // returns a token for Hide; the overlay is visible while there are tokens
  virtual void Hide(int token) = 0;
  virtual bool IsOverlayVisible() const = 0;
  virtual void ShowTextInstruction(TextInstruction text, bool hideAllOthers) = 0;
  virtual void ShowGenericTextInstruction(std::string_view textLoc, bool hideAllOthers) = 0;
  virtual void HideTextInstructions() = 0;
};

// Returns the song's other screens when they are loaded. They can be null. The song then works without them.
class IRhythmGameScreens {
 public:
  virtual ~IRhythmGameScreens() = default;
  virtual IRhythmGameAccuracyFeedback* AccuracyFeedback() = 0;
  virtual IRhythmGameMissedUI* MissedUI() = 0;
  virtual IRhythmGameIntroHUD* IntroHUD() = 0;
  // Asks the player to confirm that the song should be restarted or ended.
  enum class ConfirmationType { Restart, End };
  virtual void Confirm(ConfirmationType type, Callback<> onYes, Callback<> onNo) = 0;
  // Covers the song while it is being prepared again.
  virtual Task<> ShowLoadingScreen() = 0;
  virtual Task<> HideLoadingScreen() = 0;
};

}  // namespace lumaro
