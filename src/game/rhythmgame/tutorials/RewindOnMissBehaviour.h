#pragma once
#include "game/rhythmgame/play/GameBehaviourController.h"
#include "game/rhythmgame/tutorials/TutorialReport.h"

namespace lumaro {

class FirstPlayGameBehaviour;

// For new players: rewinds the song to each missed note and explains how to play it.
class RewindOnMissBehaviour final : public IGameBehaviour {
 public:
  void Initialise(bool softFailEnabled) override;
  void StateChanged(const GameControllerStateChangedEvent& event, bool isBlockedByOtherBehaviour) override;
  void Tick(const InteractionSnapshotData& data, bool isBlockedByOtherBehaviour) override;
  bool BlockOtherBehaviours() const override { return currentState != ProgressState::WaitingForMiss; }
  void Debug_PrintOutState() const override;
  std::string_view Name() const override { return "RewindOnMissBehaviour"; }

 private:
  enum class ProgressState { WaitingForMiss, WaitingForTap, WaitingForPlay, WaitingForSameNote, WaitingForHideOverlay };
  void SetEnabled(bool enabled);

  Inject<config::GameConfig> gameConfig;
  Inject<GameBehaviourOptions> gameBehaviourOptions;
  Inject<GameBehaviourController> gameBehaviourController;
  Inject<WaitForInput> waitForInput;
  Inject<FailState> failState;
  TutorialReport report;
  ProgressState currentState = ProgressState::WaitingForMiss;
  float overlayCountdown = 0;  // seconds
  bool softFail = false, isEnabled = false;
};

}  // namespace lumaro
