#pragma once
#include "game/rhythmgame/input/iInputControllerImplementation.h"

namespace lumaro {

// Lets the developers' input log see the device's touches for the length of one song.
class GameInputController final : public Object, public IDiDestroyedHandler {
 public:
  void OnInjected() override;
  void OnDiDestroyed() override;

 private:
  Inject<iInputControllerImplementation> inputImplementation;
  Inject<GameInputLogger> gameInputLogger;
};

}  // namespace lumaro
