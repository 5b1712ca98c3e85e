#pragma once
#include "engine/scene/SceneObject.h"
#include "game/rhythmgame/input/InputListener.h"

namespace engine {
class EventSystem;
}

namespace lumaro {

class InputController;

// Calls its listeners for each touch that starts on its object. The argument is the time since the touch, in seconds.
class ManualCalibrationNumericTapArea final : public Component, public InputListener {
 public:
  void AddListener(const Callback<double>& listener) { tapped.Add(listener); }
  void RemoveListener(const Callback<double>& listener) { tapped.Remove(listener); }

  void OnTouchStart(TouchInput& touch) override;
  void OnDragStart(TouchInput&) override {}
  void OnDragUpdate(TouchInput&) override {}
  void OnDragEnd(TouchInput&) override {}
  void OnTouchEnd(TouchInput&) override {}

  void OnInjected() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Inject<InputController> inputController;
  Inject<engine::EventSystem> eventSystem;
  Signal<double> tapped;

 public:
  using Authored = Fields<Component>;
};

}  // namespace lumaro
