#include "game/rhythmgame/tutorials/EarlyDetectionBehaviour.h"

#include "game/rhythmgame/play/GameBehaviourOptions.h"
#include "model/config/game.h"
#include "model/config/onboarding.h"

namespace lumaro {

using StateType = GameController::StateType;

void EarlyDetectionBehaviour::ScoreRecorded(const ScoreRecordedEvent& event, bool isBlockedByOtherBehaviour) {
  if (isBlockedByOtherBehaviour) return;
  const config::FtueConfig& ftue = *gameConfig->FtueConfig;
  bool early =
      event.ScoreType == ftue.gameplayEarlyTutorialScore && event.Timing() == ScoreRecordedEvent::ScoreTiming::early;
  earlyCombo = early ? earlyCombo + 1 : 0;
  if (!early || earlyCombo < ftue.gameplayEarlyTutorialTriggersAt) return;

  earlyCombo = 0;
  overlay.Show(/*fast=*/true);
  overlay.Say(TutorialOverlayUse::TextInstruction::Instructions_PerfectZone);
  report.Lesson(5, "tap.correction.overlay");
  if (ftue.gameplayBlockAndStopForEarlyTaps) gameBehaviourOptions->BlockAndStop = true;
  overlayCountdownDuration =
      ftue.gameplayBlockAndStopForEarlyTaps
          ? ftue.gameplayEarlyTutorialOverlayDuration
          : ftue.gameplayNoBlockAndStopForEarlyTapsTextDuration;
  currentState =
      ftue.gameplayBlockAndStopForEarlyTaps
          ? ProgressState::WaitingForBlockAndDropComplete
          : ProgressState::WaitingForHideOverlay;
}

void EarlyDetectionBehaviour::StateChanged(const GameControllerStateChangedEvent& event, bool) {
  if (currentState == ProgressState::WaitingForBlockAndDropComplete &&
      event.NewState == StateType::WaitingForInputOnInteractions)
    currentState = ProgressState::WaitingForPlay;
  else if (currentState == ProgressState::WaitingForPlay && event.NewState == StateType::Paused)
    currentState = ProgressState::WaitingForBlockAndDropComplete;  // the song then waits for the same note again
  else if (currentState == ProgressState::WaitingForPlay && event.NewState == StateType::Playing) {
    overlay.SayNothing();
    currentState = ProgressState::WaitingForHideOverlay;
  }
}

void EarlyDetectionBehaviour::Tick(const InteractionSnapshotData& data, bool) {
  // The player has hit the note before the song stopped.
  if (currentState == ProgressState::WaitingForBlockAndDropComplete && !gameBehaviourOptions->BlockAndStop)
    currentState = ProgressState::WaitingForHideOverlay;
  if (currentState != ProgressState::WaitingForHideOverlay) return;
  overlayCountdown += data.DeltaTime;
  if (overlayCountdown <= overlayCountdownDuration) return;
  overlay.Hide();
  overlay.SayNothing();
  overlayCountdown = 0;
  currentState = ProgressState::WaitingForEarlyCombo;
}

void EarlyDetectionBehaviour::Debug_PrintOutState() const {
  Logger::LogCh(
      "GameBehaviours",
      Concat("currentState:", EnumName(currentState), ", overlayToken.IsReleased:", overlay.IsReleasedForLog(),
             ", overlayCountdown:", overlayCountdown, ", earlyCombo:", earlyCombo));
}

}  // namespace lumaro
