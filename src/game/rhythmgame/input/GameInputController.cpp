#include "game/rhythmgame/input/GameInputController.h"

#include "game/rhythmgame/input/GameInputLogger.h"

namespace lumaro {

void GameInputController::OnInjected() {
  inputImplementation->SetLogger(gameInputLogger);
  gameInputLogger->InputControllerBegan();
}

void GameInputController::OnDiDestroyed() { inputImplementation->SetLogger(nullptr); }

}  // namespace lumaro
