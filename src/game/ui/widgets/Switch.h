#pragma once
#include "engine/tween/Tween.h"
#include "engine/ui/Toggle.h"

namespace lumaro {

class Surface;

// A switch. Its knob is a glowing lamp while it is on.
class Switch final : public Toggle {
 public:
  void OnEnabled() override;

 protected:
  void ShowState(SelectionState state, bool instant) override;

 private:
  void Show(bool on);
  void Settle(bool instant);
  Ref<Surface> groove, knob;
  Tween moving;

 public:
  using Authored = Fields<Toggle, &Switch::groove, &Switch::knob>;
};

}  // namespace lumaro
