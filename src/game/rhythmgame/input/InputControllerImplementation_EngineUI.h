#pragma once
#include "core/time/FrameClock.h"
#include "game/rhythmgame/input/EngineUITouchCapturer.h"
#include "game/rhythmgame/input/iInputControllerImplementation.h"

namespace lumaro {

class GameCanvas;

// Uses the touches of the UI that no button handles. Their timestamps are those of the frame, not of the touch itself.
class InputControllerImplementation_EngineUI final : public InputControllerImplementation {
 public:
  InputControllerImplementation_EngineUI() { Logger::InfoCh("Input", "InputControllerImplementation_EngineUI ctr"); }
  void Dispose() override;
  void Tick() override;
  void StartImplementation() override;
  void StopImplementation() override;
  double GetSystemTime() override { return FrameClock::Current().RealtimeSinceStartup(); }

 private:
  Inject<GameCanvas> gameCanvas;
  Ref<EngineUITouchCapturer> capturer;
};

}  // namespace lumaro
