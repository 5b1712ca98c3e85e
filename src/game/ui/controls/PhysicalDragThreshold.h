#pragma once
#include "engine/Names.h"
#include "model/config.fwd.h"

namespace lumaro {

// A touch becomes a drag after the same way of the finger on every screen, however fine its pixels are.
class PhysicalDragThreshold final : public Object {
 public:
  static int Pixels(float dpi, float centimetres);  // either may be unknown: 0
  void OnInjected() override;

 private:
  Inject<EventSystem> eventSystem;
  Inject<config::GameConfig> gameConfig;
};

}  // namespace lumaro
