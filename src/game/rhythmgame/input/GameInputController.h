#pragma once
#include "game/rhythmgame/input/iInputControllerImplementation.h"

namespace lumaro {

// Connects the GameInputLogger to the device's touches during a song.
class GameInputController final : public Object, public IDiDestroyedHandler {
 public:
  void OnInjected() override;
  void OnDiDestroyed() override;

 private:
  Inject<iInputControllerImplementation> inputImplementation;
  Inject<GameInputLogger> gameInputLogger;
};

}  // namespace lumaro
