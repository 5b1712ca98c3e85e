#include "game/rhythmgame/play/PauseOnFocusLoss.h"

#include "engine/app/FrameTurns.h"
#include "engine/input/WindowFocus.h"
#include "game/config/AppConfig.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/SongBreaks.h"

namespace lumaro {

static constexpr float kLongestFrame = 5;  // seconds; after a longer one the machine has slept

void PauseOnFocusLoss::OnInjected() { FrameTurns::At(Turn::SystemEvents).Add(this, &PauseOnFocusLoss::CheckFocus); }

void PauseOnFocusLoss::CheckFocus() {
  using State = GameController::StateType;
  const State state = gameController->CurrentState();
  const bool isIntroOrSong = State::TutorialPopups <= state && state <= State::Playing;
  const bool isRewinding = state == State::RewindForMiss || songBreaks->IsResuming();
  if (HasSlept() && (isIntroOrSong || isRewinding)) WindowFocus::Tell(/*hasFocus=*/false);
  if (state != State::Playing) return;
  if (WindowFocus::TakeLoss() && IsPlayedByAPerson()) songBreaks->HandlePause();
}

bool PauseOnFocusLoss::HasSlept() {
  const DateTime before = std::exchange(lastFrame, clock->Now());
  return lastFrame - before > TimeSpan::FromSeconds(kLongestFrame);
}

bool PauseOnFocusLoss::IsPlayedByAPerson() const {
  using Startup = AppConfig::AppStartupType;
  const bool isAuthored = gameController->BeatmappingMode() || AppProfile::IsBeatmappingStartupType();
  const bool isUnattended =
      AppConfig::AppStartup() == Startup::AutoPlay || AppConfig::AppStartup() == Startup::Performance ||
      gameSetup->Behaviour == logic::GameSetup::GameBehaviour::StartAndAutoComplete;
  return !isAuthored && !isUnattended;
}

}  // namespace lumaro
