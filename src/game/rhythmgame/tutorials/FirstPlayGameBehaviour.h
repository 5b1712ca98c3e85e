#pragma once
#include "game/rhythmgame/play/GameBehaviourController.h"
#include "game/rhythmgame/tutorials/TutorialReport.h"

namespace lumaro {

// The tutorial of the first song. The song stops at the first note until the player taps it. Then a countdown shows
// when to tap the next notes.
class FirstPlayGameBehaviour final : public IGameBehaviour {
 public:
  bool IsComplete() const { return currentState == ProgressState::Complete; }

  void OnInjected() override;
  void Initialise(bool softFailEnabled) override;
  void StateChanged(const GameControllerStateChangedEvent& event, bool isBlockedByOtherBehaviour) override;
  void ScoreRecorded(const ScoreRecordedEvent& event, bool isBlockedByOtherBehaviour) override;
  void Tick(const InteractionSnapshotData& data, bool isBlockedByOtherBehaviour) override;
  bool BlockOtherBehaviours() const override { return !IsComplete(); }
  void Debug_PrintOutState() const override;
  std::string_view Name() const override { return "FirstPlayGameBehaviour"; }

 private:
  enum class ProgressState { WaitingForStart, WaitingForPause, WaitingForTap, WaitingForHideOverlay, Complete };
  struct CountdownData {
    float SongTime = 0;  // seconds before the note
    TutorialOverlayUse::TextInstruction TextToShow{};
  };
  void ChangeState(ProgressState next) { previousState = std::exchange(currentState, next); }
  void FindNextCountdownInteraction(double after);
  void UpdateCountdown(double songTime);
  bool IsCountdownFinished() const;

  Inject<config::GameConfig> gameConfig;
  Inject<GameBehaviourOptions> gameBehaviourOptions;
  Inject<GameBehaviourController> gameBehaviourController;
  Inject<GameInteractionController> gameInteractionController;
  Inject<BeatmapPlayer> beatmapPlayer;
  TutorialReport report;

  ProgressState currentState = ProgressState::WaitingForStart;
  ProgressState previousState = ProgressState::WaitingForStart;  // only used for the log
  std::vector<CountdownData> countdownData;
  Ref<Interaction> countdownNextInteraction;
  int countdownTilesTapped = 0, tapsReported = 0;
  double lastTickSongTime = 0;
  float overlayCountdown = 0, overlayDuration = 0;  // seconds
  bool rewindOnMissForDurationOnly = false;
};

}  // namespace lumaro
