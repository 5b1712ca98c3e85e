#pragma once
#include "core/time/FrameClock.h"
#include "game/rhythmgame/input/iInputControllerImplementation.h"

namespace lumaro {

// Delivers no touches. Developers can use it to keep a song unaffected by their fingers.
class InputControllerImplementation_Engine final : public InputControllerImplementation {
 public:
  InputControllerImplementation_Engine() { Logger::InfoCh("Input", "InputControllerImplementation_Engine ctr"); }
  void Tick() override {}
  void StartImplementation() override {}
  void StopImplementation() override {}
  double GetSystemTime() override { return FrameClock::Current().RealtimeSinceStartup(); }
};

}  // namespace lumaro
