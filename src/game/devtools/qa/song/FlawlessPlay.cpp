#include "game/devtools/qa/song/FlawlessPlay.h"

#include "engine/ui/EventSystem.h"
#include "game/app/logging/IDeveloperConsole.h"
#include "game/config/DeveloperSettings.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/PerfectLine.h"
#include "game/rhythmgame/play/ScriptedFinger.h"

namespace lumaro {

bool FlawlessPlay::IsWanted() {
  const bool isSwitchedOn =
      developerSettings->DebugSettings_RhythmGameAllFlawless.Value() ||
      gameInteractionData->GradingType() == GameInteractionData::InteractionGradingType::AllFlawless;
  return isSwitchedOn && gameController->CurrentState() == GameController::StateType::Playing &&
         !IDeveloperConsole::IsShown() && !IsTrackCovered();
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
  if (std::exchange(isPlaying, IsWanted()) == isPlaying) return;
  if (isPlaying) finger->PlaySong({});
  else finger->Forget();
}

}  // namespace lumaro
