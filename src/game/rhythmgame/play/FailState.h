#pragma once
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

class BeatmapPlayer;
class GameBehaviourController;
class HapticFeedbackController;
class IRhythmGameFlowListener;
class IRhythmGameHUD;
class IRhythmGameMissMarkers;
class IRhythmGameScreens;
class LaneFeedback;
class SongRewind;
class StreakVisuals;
class TouchRouting;
class VisibleInteractions;
class WaitForInput;
struct GameBehaviourOptions;

// Gathers what the player misses, and decides what it means: a lost streak, another try, or the end of the song.
// A failed song stands still, shows what was missed, and goes on only when the player continues it.
class FailState final : public Object {
 public:
  // ---- Reported while the song plays. Times are seconds of the song.
  void FailedToHitInteraction(Interaction& note, double failVisualTime);
  void FailedToCompleteInteractionMovement(Interaction& note, double failVisualTime);
  void FailedToHitAnyInteraction(const std::vector<Ref<Interaction>>& notesNearby, double songTime);
  bool HasTouchFailures() const { return !failedInteractionsForTouch.empty(); }

  // Once in each tick of the playing song. False: the song does not go on as it was.
  bool HandleFailures(double songTime);
  void ResetFailState();
  Interaction* LastFailedInteraction() const;

  // ---- The two states of the controller in which a song stands still after a miss
  void StartStateFailed();
  void EnterRewindForMissState();

 private:
  using Interactions = std::vector<Ref<Interaction>>;
  void HandleEnteringFailState();
  void InformHapticsOfFail();
  Task<> ShowFailedStateCoroutine();
  Task<> ShowWhatWasMissed();
  void ResumeAfterFail();
  void EndAfterFail();
  Task<> DoRewindForRewindForMissState();
  double EarliestResumeTime() const;
  double TravelTimeOf(const Interaction& note) const;  // from becoming visible to the perfect line

  Inject<config::GameConfig> gameConfig;
  Inject<GameController> gameController;
  Inject<GameScoring> gameScoring;
  Inject<GameInteractionData> gameInteractionData;
  Inject<GameBehaviourOptions> gameBehaviourOptions;
  Inject<GameBehaviourController> gameBehaviourController;
  Inject<BeatmapPlayer> beatmapPlayer;
  Inject<TrackSplineBeatmapData> trackSplineBeatmapData;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<SongRewind> songRewind;
  Inject<TouchRouting> touches;
  Inject<WaitForInput> waitForInput;
  Inject<LaneFeedback> lanes;
  Inject<HapticFeedbackController> haptics;
  Inject<StreakVisuals> streakVisuals;
  Inject<VisibleInteractions> visibleInteractions;
  Inject<IRhythmGameHUD> rhythmGameHUD;
  Inject<IRhythmGameScreens> screens;
  Inject<IRhythmGameFlowListener> rhythmGameFlowListener;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<EventBus> eventBus;

  static constexpr double kNoFailure = std::numeric_limits<double>::max();
  Interactions failedInteractionsForTouch, failedInteractionsLeftScreen, failedInteractionsForIncompleteMovement;
  bool missedAllInteractions = false;  // a touch hit nothing at all
  double failTime = kNoFailure;        // the earliest of this failure
};

}  // namespace lumaro
