#pragma once
#include "game/rhythmgame/SongClasses.h"
#include "game/rhythmgame/input/InputListener.h"

namespace lumaro {

class InputController;
class TouchDiagnostics;
class TouchRouting;
class WaitForInput;

// Receives all touches during a song. While the song plays, the notes get them. While it waits for the player,
// WaitForInput gets them.
class SongTouches final : public Object, public InputListener, public IDiDestroyedHandler {
 public:
  void Initialise();
  bool TouchEndedInThisFrame() const { return frameOfLastTouchEnd == FrameClock::Current().FrameCount(); }

  void OnTouchStart(TouchInput& touch) override;
  void OnDragStart(TouchInput& touch) override;
  void OnDragUpdate(TouchInput& touch) override;
  void OnDragEnd(TouchInput& touch) override;
  void OnTouchEnd(TouchInput& touch) override;
  void OnDiDestroyed() override;

 private:
  bool IsPlaying() const;
  bool IsWaitingForInput() const;

  Inject<GameController> gameController;
  Inject<InputController> inputController;
  Inject<TouchDiagnostics> diagnostics;
  Inject<TouchRouting> notes;
  Inject<WaitForInput> waitForInput;
  std::int64_t frameOfLastTouchEnd = -1;
};

}  // namespace lumaro
