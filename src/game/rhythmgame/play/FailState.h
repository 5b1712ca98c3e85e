#pragma once
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

class BeatmapPlayer;
class GameBehaviourController;
class IRhythmGameFlowListener;
class IRhythmGameHUD;
class IRhythmGameScreens;
class LaneFeedback;
class SongRewind;
class SongTouches;
class StreakVisuals;
class VisibleInteractions;
class WaitForInput;
struct GameBehaviourOptions;
struct PlayAgainEvent;

// Collects the player's misses and decides on the consequence: the streak is reduced, the player can try again, or the
// song fails. A failed song stops and shows the missed notes. It only continues if the player decides so.
class FailState final : public Object {
 public:
  // ---- Reported during the song. Times are in seconds of the song.
  void FailedToHitInteraction(Interaction& note, double failVisualTime);
  void FailedToCompleteInteractionMovement(Interaction& note, double failVisualTime);
  void FailedToHitAnyInteraction(const std::vector<Ref<Interaction>>& notesNearby, double songTime);
  bool HasTouchFailures() const { return !NotesMissedBy(Reason::WrongTouch).empty(); }

  // Notes before this time were skipped by a tester. They count as missed, but have no consequence.
  void OnSkippedTo(double songTime) { skippedTo = songTime; }

  // Called once in each tick of the song. Returns false if the song stops, or if notes are played again.
  bool HandleFailures(double songTime);
  Interaction* LastFailedInteraction() const;
  // Counts a wrong try. In a lesson, a note that is tapped in place of held or swiped comes back twice. Then the song
  // goes on, also for players who do not find out what to do.
  bool GrantAnotherTry(const Interaction& note);

  // ---- The two states of the GameController in which a song stops after a miss
  void StartStateFailed();
  void EnterRewindForMissState();

  void OnInjected() override;

 private:
  using Interactions = std::vector<Ref<Interaction>>;
  enum class Reason { WrongTouch, LeftScreen, IncompleteMovement };
  struct MissedNote {
    Ref<Interaction> note;
    Reason reason{};
  };
  void OnPlayAgain(const PlayAgainEvent& event);
  void ResetFailState();
  void Miss(Interaction& note, Reason reason, double failVisualTime);
  Interactions NotesMissedBy(Reason reason) const;
  void GoOnAfterMisses(double songTime);
  void ScoreMiss(Interaction& note, double songTime);
  void HandleEnteringFailState();
  Task<> ShowFailedStateCoroutine();
  Task<> ShowWhatWasMissed();
  void ResumeAfterFail();
  void EndAfterFail();
  Task<> DoRewindForRewindForMissState();
  double EarliestResumeTime() const;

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
  Inject<SongTouches> songTouches;
  Inject<WaitForInput> waitForInput;
  Inject<LaneFeedback> lanes;
  Inject<StreakVisuals> streakVisuals;
  Inject<VisibleInteractions> visibleInteractions;
  Inject<IRhythmGameHUD> rhythmGameHUD;
  Inject<IRhythmGameScreens> screens;
  Inject<IRhythmGameFlowListener> rhythmGameFlowListener;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<EventBus> eventBus;

  static constexpr double kNoFailure = std::numeric_limits<double>::max();
  std::vector<MissedNote> missedNotes;
  bool missedAllInteractions = false;  // true after a touch that hit no note
  double failTime = kNoFailure;        // the time of the first miss
  double skippedTo = 0;                // seconds of the song
  OrderedMap<int, int> wrongTries;     // how many, by the ids of the notes
};

}  // namespace lumaro
