#include "game/rhythmgame/tutorials/RewindOnMissBehaviour.h"

#include "game/rhythmgame/notes/Interaction.h"
#include "game/rhythmgame/notes/NoteKind.h"
#include "game/rhythmgame/play/FailState.h"
#include "game/rhythmgame/play/GameBehaviourOptions.h"
#include "game/rhythmgame/play/WaitForInput.h"
#include "game/rhythmgame/tutorials/FirstPlayGameBehaviour.h"
#include "model/config/game.h"
#include "model/config/onboarding.h"

namespace lumaro {

using StateType = GameController::StateType;

void RewindOnMissBehaviour::Initialise(bool softFailEnabled) {
  softFail = softFailEnabled;
  SetEnabled(!softFail || gameBehaviourController->GetGameBehaviour<FirstPlayGameBehaviour>());
}

void RewindOnMissBehaviour::SetEnabled(bool enabled) {
  isEnabled = enabled;
  if (!enabled && !softFail) return;
  gameBehaviourOptions->FailOnMiss = gameBehaviourOptions->FailOnWrongTap = false;
  gameBehaviourOptions->RewindOnMiss = enabled;
}

void RewindOnMissBehaviour::StateChanged(const GameControllerStateChangedEvent& event, bool) {
  if (!isEnabled) return;
  bool rewinds = event.NewState == StateType::RewindForMiss;
  if (rewinds &&
      (currentState == ProgressState::WaitingForMiss || currentState == ProgressState::WaitingForHideOverlay)) {
    overlayCountdown = 0;
    currentState = ProgressState::WaitingForTap;
    overlay.Show(/*fast=*/true);
    if (const Interaction* missed = failState->LastFailedInteraction()) overlay.Say(missed->Info().Kind().missedText);
  } else if ((currentState == ProgressState::WaitingForTap || currentState == ProgressState::WaitingForSameNote) &&
             event.NewState == StateType::WaitingForInputOnInteractions) {
    overlay.Show(/*fast=*/true);
    overlay.Say(
        MissedFeedbackController::CreateMissedFeedbackFTUEData(waitForInput->InteractionsRequiringInput()).TextLoc);
    if (currentState == ProgressState::WaitingForTap) report.Lesson(4, "tap.after.miss");
    currentState = ProgressState::WaitingForPlay;
  } else if (currentState == ProgressState::WaitingForPlay && event.NewState == StateType::Paused) {
    overlay.SayNothing();
    currentState = ProgressState::WaitingForSameNote;
  } else if (currentState == ProgressState::WaitingForPlay && event.NewState == StateType::Playing) {
    overlay.SayNothing();
    currentState = ProgressState::WaitingForHideOverlay;
  }
}

void RewindOnMissBehaviour::Tick(const InteractionSnapshotData& data, bool) {
  if (!isEnabled) return;
  // The player has hit the note before the song stopped.
  if (currentState == ProgressState::WaitingForSameNote && !gameBehaviourOptions->BlockAndStop)
    currentState = ProgressState::WaitingForHideOverlay;
  if (currentState == ProgressState::WaitingForHideOverlay &&
      (overlayCountdown += data.DeltaTime) > gameConfig->FtueConfig->gameplayRewindOnMissOverlayDuration) {
    overlay.Hide();
    overlayCountdown = 0;
    currentState = ProgressState::WaitingForMiss;
  }
  // After the tutorial of the first song, a miss only reduces the streak.
  const auto* firstPlay =
      softFail && currentState == ProgressState::WaitingForMiss
          ? gameBehaviourController->GetGameBehaviour<FirstPlayGameBehaviour>()
          : nullptr;
  if (firstPlay && firstPlay->IsComplete()) SetEnabled(false);
}

void RewindOnMissBehaviour::Debug_PrintOutState() const {
  Logger::LogCh("GameBehaviours", Concat("currentState:", EnumName(currentState), ", overlayToken.IsReleased:",
                                         overlay.IsReleasedForLog(), ", overlayCountdown:", overlayCountdown));
}

}  // namespace lumaro
