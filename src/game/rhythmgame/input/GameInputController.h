#pragma once
#include "game/rhythmgame/input/iInputControllerImplementation.h"

namespace lumaro {

namespace logic {
class GameSetup;
}

// Connects the GameInputLogger to the device's touches during a song. Each song starts a new log.
class GameInputController final : public Object, public IDiDestroyedHandler {
 public:
  void OnInjected() override;
  void OnDiDestroyed() override;

 private:
  Inject<iInputControllerImplementation> inputImplementation;
  Inject<GameInputLogger> gameInputLogger;
  Inject<logic::GameSetup> gameSetup;
};

}  // namespace lumaro
