#include "game/rhythmgame/input/GameInputController.h"

#include "game/rhythmgame/input/GameInputLogger.h"
#include "logic/song/GameSetup.h"

namespace lumaro {

void GameInputController::OnInjected() {
  inputImplementation->SetLogger(gameInputLogger);
  gameInputLogger->GotoRhythmGame(gameSetup.get());
  gameInputLogger->InputControllerBegan();
}

void GameInputController::OnDiDestroyed() { inputImplementation->SetLogger(nullptr); }

}  // namespace lumaro
