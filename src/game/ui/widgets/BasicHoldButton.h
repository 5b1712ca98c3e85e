#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/ui/PointerEvents.h"

namespace lumaro {

// A button with two signals: one for a tap, and one that is repeated while the button is held.
class BasicHoldButton final : public Component, public IPointerDown, public IPointerUp {
 public:
  Signal<> ButtonPress, ButtonHold;
  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override;
  void OnUpdate() override;
  void OnDisabled() override { since.reset(); }
  using Authored = Fields<Component>;

 private:
  std::optional<double> since;  // time of the touch or of the last repetition
  bool hold = false;
};

}  // namespace lumaro
