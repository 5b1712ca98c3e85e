#pragma once
#include "engine/scene/RectTransform.h"
#include "game/rhythmgame/calibration/ManualCalibrationEvents.h"
#include "game/rhythmgame/calibration/ManualCalibrationUtils.h"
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

// The beat preview of the calibration. A tile travels through each beat, and a bar stands where the chosen value puts
// the beat. The value is right when the tile crosses the bar as the player hears the beat. Every authored part is
// optional.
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
  void Reset();             // before the preview shows another value
  bool IsComplete() const;  // the player has tapped along more often than ClicksToFinish

  // For the template's animations.
  void FlowMotionCallbackPlayCalibrationSong() { toggleSongEvent->Dispatch({.Start = true}); }
  void FlowMotionCallbackStopCalibrationSong() { toggleSongEvent->Dispatch({.Start = false}); }

  void Tick();  // one frame; nothing moves while the beat clock stands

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
  double GetAmountIntoBeat(double songTime) const;  // seconds since the current beat began

  // A percentage is a share of one beat's way, from 0 at its start to 1.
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
  bool usesRawPercent = false;  // a beat begins at the start of the way, and not at the bar's place for the value 0
  bool tileSnapsToIncrements = false;
  Ref<RectTransform> tileParentContainer, perfectArea, tileToMove, echoToPosition;
  Ref<RectTransform> perfectRotationRect, tileToMoveRotation;  // of a preview that turns
  Ref<AnimSequencer> progressSyncAnim, progressSyncWithCalibrationAppliedAnim;
  Ref<AnimSequencer> tilePassedPerfectAreaTileAnim, tilePassedPerfectAreaPerfectAnim, tilePassedReverseAlternativeAnim;
  Ref<AnimSequencer> tileAppearsAnimation, tileDisappearsAnimation, echoAnim;
  std::vector<Ref<engine::Graphic>> passedPerfectColourTints;
  std::vector<Color> passedPerfectLineColourSet;
  Ref<ManualCalibrationNumericTapArea> numericTapArea;

  int clickCounter = 0;                                                                // taps on the tap area
  float predictedCalibrationOffset = 0, currentPerfectBarOffset = 0, clockOffset = 0;  // seconds
  double percentForPerfectBar = 0;
  int numericButtonAdjustmentAmountMS = 100;
  double lastPercentageInTrack = 0;
  bool playedTilePassedPerfectAnim = false, playingTileDisappearAnim = false;  // in this beat
  std::size_t passedPerfectLineColourSetCurrentIndex = 0;
  std::optional<double> moveEchoTimeOffset;  // the age of a tap whose echo is still to be placed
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
