#pragma once
#include "core/geometry/Vec.h"
#include "engine/EngineClasses.h"
#include "game/rhythmgame/feedback/MissedFeedbackController.h"
#include "game/rhythmgame/scoring/ScoreInteractionResult.h"

// What the game controller tells the screens that lie over a song, and what the player presses there.
namespace lumaro {

enum class StreakMilestoneChangeType { Init, LevelUp, StreakCounterReached, Reduced, Reset };

class IRhythmGameAccuracyFeedback;

// Score, streak and pause page. It is there during the whole song.
class IRhythmGameHUD {
 public:
  enum class StateType { Init, Paused, Playing };
  virtual ~IRhythmGameHUD() = default;

  virtual void Setup() = 0;
  virtual void TryTrackAccuracyFeedbackUI(IRhythmGameAccuracyFeedback& feedback) {}  // event points pop up beside it
  virtual void Show() = 0;
  virtual void Hide() = 0;
  virtual Task<> Reset(bool animateIntro) = 0;  // before the song is played again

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
  virtual bool HasGonePastExpiryTime() const = 0;  // the event that this song belongs to would end before it
  virtual void ForceShowAsExpired() = 0;           // all that the player can still do is leave

  // The player's presses.
  virtual Signal<>& PauseButtonPressed() = 0;
  virtual Signal<>& ResumeButtonPressed() = 0;
  virtual Signal<>& RestartGame() = 0;
  virtual Signal<Callback<>>& EndGame() = 0;  // call the argument when the player stays after all
};

// The words that pop up over the track: how exact a touch was, streaks won and lost.
class IRhythmGameAccuracyFeedback {
 public:
  virtual ~IRhythmGameAccuracyFeedback() = default;
  virtual void Setup() = 0;
  virtual void Tick(double songTime) = 0;
  virtual RectTransform* SpawnPosition() const { return nullptr; }  // where the words pop up
  virtual void ReleaseAnimationsFromSongTime() = 0;                 // the song stands still: let them run out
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
  virtual void Reset() = 0;  // also closes it
  // touched in the wrong place
  virtual void ShowInteractionsMissed(const std::vector<Ref<Interaction>>& missedInteractions) = 0;
  // not touched, or not to the end
  virtual void ShowInteractionsLeftScreen(const std::vector<Ref<Interaction>>& missedInteractions) = 0;
};

// Where the player rests both thumbs before the song.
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

// Darkens the far part of the track while a new player is told what to do.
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
  virtual int Show(bool useFastShow) = 0;  // the token for Hide; it stays while anybody has one
  virtual void Hide(int token) = 0;
  virtual bool IsOverlayVisible() const = 0;
  virtual void ShowTextInstruction(TextInstruction text, bool hideAllOthers) = 0;
  virtual void ShowGenericTextInstruction(std::string_view textLoc, bool hideAllOthers) = 0;
  virtual void HideTextInstructions() = 0;
};

// Finds the song's other screens once they are loaded. Each may be missing: the song is then played without it.
class IRhythmGameScreens {
 public:
  virtual ~IRhythmGameScreens() = default;
  virtual IRhythmGameAccuracyFeedback* AccuracyFeedback() = 0;
  virtual IRhythmGameMissedUI* MissedUI() = 0;
  virtual IRhythmGameIntroHUD* IntroHUD() = 0;
  // Asks before the song is restarted or ended.
  enum class ConfirmationType { Restart, End };
  virtual void Confirm(ConfirmationType type, Callback<> onYes, Callback<> onNo) = 0;
  // Covers the song while it is built anew.
  virtual Task<> ShowLoadingScreen() = 0;
  virtual Task<> HideLoadingScreen() = 0;
};

}  // namespace lumaro
