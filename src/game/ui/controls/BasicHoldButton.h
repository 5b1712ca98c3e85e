#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/ui/PointerEvents.h"

namespace lumaro {

// Does one thing when it is tapped, and another, again and again, while it is held.
class BasicHoldButton final : public Component, public IPointerDown, public IPointerUp {
 public:
  Signal<> ButtonPress, ButtonHold;
  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override;
  void OnUpdate() override;
  void OnDisabled() override { since.reset(); }
  using Authored = Fields<Component>;

 private:
  std::optional<double> since;  // the finger came, or the last repetition
  bool hold = false;
};

}  // namespace lumaro
