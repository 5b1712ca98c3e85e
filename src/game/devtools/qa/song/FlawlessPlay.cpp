#include "game/devtools/qa/song/FlawlessPlay.h"

#include "engine/ui/EventSystem.h"
#include "game/app/logging/IDeveloperConsole.h"
#include "game/config/DeveloperSettings.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/PerfectLine.h"
#include "game/rhythmgame/play/ScriptedFinger.h"
#include "game/rhythmgame/play/SongBreaks.h"

namespace lumaro {

bool FlawlessPlay::IsSongToPlay() const {
  const bool isSwitchedOn =
      developerSettings->DebugSettings_RhythmGameAllFlawless.Value() ||
      gameInteractionData->GradingType() == GameInteractionData::InteractionGradingType::AllFlawless;
  return isSwitchedOn && gameController->CurrentState() == GameController::StateType::Playing;
}

// The finger cannot play behind the console, so it would miss all notes.
void FlawlessPlay::PauseBehindConsole() {
  if (IDeveloperConsole::IsShown()) {
    if (!IsSongToPlay()) return;
    songBreaks->HandlePause();
    hasPaused = true;
  } else if (std::exchange(hasPaused, false)) {
    songBreaks->OnResumeButtonPressed();
  }
}

// Tests all graphics of the screen, which is slow. No screen comes in within three frames.
bool FlawlessPlay::IsTrackCovered() {
  const std::int64_t frame = FrameClock::Current().FrameCount();
  if (frame < nextLook) return isTrackCovered;
  nextLook = frame + 3;
  const EventSystem* eventSystem = EventSystem::Current();
  isTrackCovered =
      eventSystem && perfectLine->Locate() && !eventSystem->RaycastAll(perfectLine->PlaceOnScreen(0)).empty();
  return isTrackCovered;
}

// The finger also stops during a pause, because rewinding or restarting the song creates new notes.
void FlawlessPlay::Update() {
  PauseBehindConsole();
  if (std::exchange(isPlaying, IsSongToPlay() && !IsTrackCovered()) == isPlaying) return;
  if (isPlaying) finger->PlaySong({});
  else finger->Forget();
}

}  // namespace lumaro
