#pragma once
#include "engine/scene/RectTransform.h"
#include "game/rhythmgame/calibration/ManualCalibrationUtils.h"
#include "game/rhythmgame/play/ManualCalibrationEvents.h"
#include "game/ui/motion/chain/GroupSteps.h"
#include "logic/Systems.h"

namespace engine {
class Graphic;
}
namespace lumaro::logic {
class VexorLegacyClient;
class UserFtueFlags;
}  // namespace lumaro::logic

namespace lumaro {

class AnimSequencer;
class BeatmapPlayer;
class HapticFeedback;
class InteractionLocker;
class ManualCalibrationNumericTapArea;
class UIButton;

// The preview in the calibration dialog. A tile moves along a track once per beat. A bar marks the position of the beat
// for the selected value. The value is right if the tile reaches the bar when the player hears the beat. All references
// can be null.
class ManualCalibrationTestingStep final : public Component {
 public:
  void Show(bool show);
  bool HasShown() const;
  bool HasHidden() const;
  void BackButtonClose();
  bool HasBackButtonClosed() const;
  void NowComplete(bool wasCancelled);
  void PostCloseTidy();
  bool ShouldShowFullIntroduction() const;
  void HandleStartPressed();
  void Reset();             // call this before the preview shows another value
  bool IsComplete() const;  // the player has tapped more than ClicksToFinish times

  // Called by animations in the template.
  void FlowMotionCallbackPlayCalibrationSong() { toggleSongEvent->Dispatch({.Start = true}); }
  void FlowMotionCallbackStopCalibrationSong() { toggleSongEvent->Dispatch({.Start = false}); }

  void Tick();  // called in each frame; does nothing while the beat clock is stopped

  void SetPerfectBarOffset(float offsetInSeconds) { currentPerfectBarOffset = offsetInSeconds; }
  void SetPredictedCalibrationOffset(float offsetInSeconds) { predictedCalibrationOffset = offsetInSeconds; }
  float GetNewPredictedOffset() const { return predictedCalibrationOffset; }
  void SetClockOffset(float offsetInSeconds) { clockOffset = offsetInSeconds; }
  config::ManualCalibrationTestingStepSetup* GetTestingSetup() const {
    return ManualCalibrationUtils::TestingStepSetup(*gameConfig);
  }

  double GetSongTime() const;  // without the stored calibration, which must not move the tile
  double GetSongTimeWithCalibrationApplied() const { return GetSongTime() + predictedCalibrationOffset; }
  double GetBeatLength() const;
  double GetAmountIntoBeat(double songTime) const;  // seconds since the start of the current beat

  // The position on the track: 0 at the start of a beat, 1 at its end.
  double GetPercentageInTrack(double songTime, bool addPercentageForPerfectBar) const;
  static double WrapPercent(double percentage) { return percentage - std::floor(percentage); }
  float PercentageToRectPosition(double percentage) const;
  static Quat PercentageToQuat(double percentage, bool positiveClockwise);

  void OnInjected() override;
  void OnEnabled() override { ApplyTints(); }

 private:
  config::FtueFlag* IntroductionFlag() const;
  Task<> PlayIntroduction();
  double GetPerfectBarPercentage() const;
  void Place(const Ref<RectTransform>& rect, double percentage) const;
  void ShowPassFeedback(double percentageInTrack);
  void ShowTileComingAndGoing(double percentageInTrack);
  void ApplyTints();
  void OnTapped(double touchAge);

  Inject<BeatmapPlayer> beatmapPlayer;
  Inject<config::GameConfig> gameConfig;
  Inject<HapticFeedback> haptics;
  Inject<logic::UserFtueFlags> ftueFlags;
  Inject<logic::VexorLegacyClient> vexorClient;
  Inject<InteractionLocker> interactionLocker;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<EventBus> eventBus;
  Inject<Signal<ManualCalibrationToggleSongEvent>> toggleSongEvent;

  Ref<AnimSequencer> showAnim, completeAnim, backButtonCloseAnim;
  Ref<UIButton> startButton;
  Ref<GroupChainStep> showChainFullIntroductionStep, showChainNoIntroductionStep;
  Ref<FlowChain> completeChain;
  // true: a beat starts at the beginning of the track; false: it starts at the bar's position for the value 0.
  bool usesRawPercent = false;
  bool tileSnapsToIncrements = false;
  Ref<RectTransform> tileParentContainer, perfectArea, tileToMove, echoToPosition;
  Ref<RectTransform> perfectRotationRect, tileToMoveRotation;  // for a preview that rotates
  Ref<AnimSequencer> progressSyncAnim, progressSyncWithCalibrationAppliedAnim;
  Ref<AnimSequencer> tilePassedPerfectAreaTileAnim, tilePassedPerfectAreaPerfectAnim, tilePassedReverseAlternativeAnim;
  Ref<AnimSequencer> tileAppearsAnimation, tileDisappearsAnimation, echoAnim;
  std::vector<Ref<engine::Graphic>> passedPerfectColourTints;
  std::vector<Color> passedPerfectLineColourSet;
  Ref<ManualCalibrationNumericTapArea> numericTapArea;

  int clickCounter = 0;                                                                // number of taps on the tap area
  float predictedCalibrationOffset = 0, currentPerfectBarOffset = 0, clockOffset = 0;  // seconds
  double percentForPerfectBar = 0;
  int numericButtonAdjustmentAmountMS = 100;
  double lastPercentageInTrack = 0;
  bool playedTilePassedPerfectAnim = false, playingTileDisappearAnim = false;  // in the current beat
  std::size_t passedPerfectLineColourSetCurrentIndex = 0;
  std::optional<double> moveEchoTimeOffset;  // how long ago the tap was whose echo must still be placed
  Ref<FlowChain> chainPlaying;
  Ref<GroupChainStep> calibrationChainStep;

 public:
  using Self = ManualCalibrationTestingStep;
  using Authored = Fields<
      Component, &Self::showAnim, &Self::completeAnim, &Self::backButtonCloseAnim, &Self::startButton,
      &Self::showChainFullIntroductionStep, &Self::showChainNoIntroductionStep, &Self::completeChain,
      &Self::usesRawPercent, &Self::tileSnapsToIncrements, &Self::tileParentContainer, &Self::perfectArea,
      &Self::tileToMove, &Self::echoToPosition, &Self::perfectRotationRect, &Self::tileToMoveRotation,
      &Self::progressSyncAnim, &Self::progressSyncWithCalibrationAppliedAnim, &Self::tilePassedPerfectAreaTileAnim,
      &Self::tilePassedPerfectAreaPerfectAnim, &Self::tilePassedReverseAlternativeAnim, &Self::tileAppearsAnimation,
      &Self::tileDisappearsAnimation, &Self::echoAnim, &Self::passedPerfectColourTints,
      &Self::passedPerfectLineColourSet, &Self::numericTapArea, &Self::HandleStartPressed,
      &Self::FlowMotionCallbackPlayCalibrationSong, &Self::FlowMotionCallbackStopCalibrationSong>;
};

}  // namespace lumaro
