#pragma once
#include "engine/input/TouchSource.h"
#include "game/rhythmgame/input/InputController.h"

namespace lumaro {

// Calls a function for each touch that the game receives. It listens from its injection until Stop.
class TouchDebuggingInputListener final : public Object, public InputListener {
 public:
  void OnInjected() override { inputController->AddInputListener(this); }
  void Start(Callback<TouchInput&, TouchPhase> callbackAction) { onTouchCallback = std::move(callbackAction); }
  // Do not call this in the callback. When the session has ended, its listeners are already removed.
  void Stop() {
    if (GetLife().CanBeCalled()) inputController->RemoveInputListener(this);
  }

  void OnTouchStart(TouchInput&) override {}
  void OnDragStart(TouchInput& touch) override { UpdateTouch(touch, TouchPhase::Began); }
  void OnDragUpdate(TouchInput& touch) override { UpdateTouch(touch, TouchPhase::Moved); }
  void OnDragEnd(TouchInput& touch) override { UpdateTouch(touch, TouchPhase::Ended); }
  void OnTouchEnd(TouchInput&) override {}

 private:
  void UpdateTouch(TouchInput& touch, TouchPhase phase) {
    if (onTouchCallback) onTouchCallback(touch, phase);
  }

  Inject<InputController> inputController;
  Callback<TouchInput&, TouchPhase> onTouchCallback;
};

}  // namespace lumaro
