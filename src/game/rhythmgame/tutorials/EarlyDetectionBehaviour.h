#pragma once
#include "game/rhythmgame/play/GameBehaviourController.h"
#include "game/rhythmgame/tutorials/TutorialReport.h"

namespace lumaro {

// Explains the perfect zone if the player repeatedly taps too early.
class EarlyDetectionBehaviour final : public IGameBehaviour {
 public:
  void StateChanged(const GameControllerStateChangedEvent& event, bool isBlockedByOtherBehaviour) override;
  void ScoreRecorded(const ScoreRecordedEvent& event, bool isBlockedByOtherBehaviour) override;
  void Tick(const InteractionSnapshotData& data, bool isBlockedByOtherBehaviour) override;
  void Debug_PrintOutState() const override;
  std::string_view Name() const override { return "EarlyDetectionBehaviour"; }

 private:
  enum class ProgressState {
    WaitingForEarlyCombo,
    WaitingForBlockAndDropComplete,
    WaitingForPlay,
    WaitingForHideOverlay
  };

  Inject<config::GameConfig> gameConfig;
  Inject<GameBehaviourOptions> gameBehaviourOptions;
  TutorialReport report;
  ProgressState currentState = ProgressState::WaitingForEarlyCombo;
  float overlayCountdown = 0, overlayCountdownDuration = 0;  // seconds
  int earlyCombo = 0;
};

}  // namespace lumaro
