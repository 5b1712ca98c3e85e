#include "game/rhythmgame/tutorials/FirstPlayGameBehaviour.h"

#include "game/rhythmgame/music/BeatmapPlayer.h"
#include "game/rhythmgame/notes/GameInteractionController.h"
#include "game/rhythmgame/play/GameBehaviourOptions.h"
#include "game/rhythmgame/tutorials/RewindOnMissBehaviour.h"
#include "model/config/onboarding.h"

namespace lumaro {

using Text = TutorialOverlayUse::TextInstruction;
using StateType = GameController::StateType;

void FirstPlayGameBehaviour::OnInjected() {
  const config::FtueConfig& ftue = *gameConfig->FtueConfig;
  float beat = beatmapPlayer->BeatIndexToSeconds();
  overlayDuration = beat * static_cast<float>(ftue.gameplayFirstSongInteractiveOverlayBeats);
  constexpr Text kCountdown[] = {
      Text::Countdown_TapNow, Text::Countdown_1, Text::Countdown_2,
      Text::Countdown_3,      Text::Countdown_4, Text::Countdown_5};
  for (int i = 0; i < std::min(6, ftue.gameplayCountdownMaxCount + 1); ++i)
    countdownData.push_back(
        {ftue.gameplayCountdownTimeOffset + beat * static_cast<float>(i * ftue.gameplayCountdownNumBeats) +
             (i == 0 ? ftue.gameplayCountdownTapNowTimeOffset : 0),
         kCountdown[i]});
}

void FirstPlayGameBehaviour::Initialise(bool softFailEnabled) {
  if (softFailEnabled || gameBehaviourController->GetGameBehaviour<RewindOnMissBehaviour>()) return;
  rewindOnMissForDurationOnly = gameBehaviourOptions->RewindOnMiss = true;
}

void FirstPlayGameBehaviour::StateChanged(const GameControllerStateChangedEvent& event, bool) {
  if (currentState == ProgressState::WaitingForStart && event.NewState == StateType::WaitingForStart) {
    overlay.Show(/*fast=*/false);
    overlay.Say(Text::FirstPlay_WaitForIt);
    gameBehaviourOptions->BlockAndStop = true;
    gameBehaviourOptions->FailOnWrongTap = false;
    ChangeState(ProgressState::WaitingForPause);
  } else if (currentState == ProgressState::WaitingForPause &&
             event.NewState == StateType::WaitingForInputOnInteractions) {
    overlay.Say(Text::Countdown_TapNow);
    ChangeState(ProgressState::WaitingForTap);
  } else if (currentState == ProgressState::WaitingForTap && event.NewState == StateType::Playing) {
    overlay.SayNothing();
    ChangeState(ProgressState::WaitingForHideOverlay);
    FindNextCountdownInteraction(lastTickSongTime);
  }
}

void FirstPlayGameBehaviour::ScoreRecorded(const ScoreRecordedEvent& event, bool isBlockedByOtherBehaviour) {
  if (!isBlockedByOtherBehaviour && !IsCountdownFinished()) report.FirstTap(tapsReported++, event.ScoreType);
}

void FirstPlayGameBehaviour::Tick(const InteractionSnapshotData& data, bool) {
  lastTickSongTime = data.SongTime;
  const auto& notes = gameInteractionController->Interactions();
  // the player has hit the note before the song stopped
  if (currentState == ProgressState::WaitingForPause && !notes.empty() && notes[0]->IsBeingHandled()) {
    overlay.SayNothing();
    ChangeState(ProgressState::WaitingForHideOverlay);
    FindNextCountdownInteraction(lastTickSongTime);
  }
  if (currentState == ProgressState::WaitingForHideOverlay && (overlayCountdown += data.DeltaTime) > overlayDuration &&
      IsCountdownFinished()) {
    overlay.Hide();
    if (rewindOnMissForDurationOnly) gameBehaviourOptions->RewindOnMiss = false;
    ChangeState(ProgressState::Complete);
  }
  if (!IsCountdownFinished() && data.DeltaTime > 0 && countdownNextInteraction) UpdateCountdown(data.SongTime);
}

void FirstPlayGameBehaviour::UpdateCountdown(double songTime) {
  if (countdownNextInteraction->IsBeingHandled()) {
    overlay.SayNothing();
    ++countdownTilesTapped;
    FindNextCountdownInteraction(songTime);
    return;
  }
  float timeToNext = static_cast<float>(countdownNextInteraction->Info().StartExecuteTime - songTime);
  const bool isMissed =
      timeToNext <= -gameConfig->FtueConfig->gameplayCountdownMissBeatMultiple * beatmapPlayer->BeatIndexToSeconds();
  const auto step =
      std::ranges::find_if(countdownData, [&](const CountdownData& each) { return each.SongTime >= timeToNext; });
  // After a pause, the song can be at a time before the countdown. The last number is still there then.
  if (isMissed || step == countdownData.end()) overlay.SayNothing();
  else overlay.Say(step->TextToShow);
}

void FirstPlayGameBehaviour::FindNextCountdownInteraction(double after) {
  countdownNextInteraction = nullptr;
  for (const Ref<Interaction>& note : gameInteractionController->Interactions())
    if (!note->IsBeingHandled() && note->Info().StartExecuteTime > after) {
      countdownNextInteraction = note;
      return;
    }
}

bool FirstPlayGameBehaviour::IsCountdownFinished() const {
  return countdownTilesTapped >= gameConfig->FtueConfig->gameplayCountdownNumTiles;
}

void FirstPlayGameBehaviour::Debug_PrintOutState() const {
  Logger::LogCh(
      "GameBehaviours",
      Concat("currentState:", EnumName(currentState), ", previousState:", EnumName(previousState),
             ", overlayToken.IsReleased:", overlay.IsReleasedForLog(), ", overlayCountdown:", overlayCountdown,
             ", countdownNextInteractionIndex:", countdownNextInteraction ? countdownNextInteraction->Info().Id : -1,
             ", countdownTilesTapped:", countdownTilesTapped));
}

}  // namespace lumaro
