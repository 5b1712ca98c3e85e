#pragma once
#include "engine/EngineClasses.h"
#include "model/config.fwd.h"

namespace lumaro {

// A touch becomes a drag after the same way of the finger on every screen, however fine its pixels are.
class PhysicalDragThreshold final : public Object {
 public:
  static int Pixels(float dpi, float centimetres);  // either may be unknown: 0
  static void Apply(EventSystem& eventSystem, const config::GameConfig& gameConfig);
  void OnInjected() override { Apply(*eventSystem, *gameConfig); }  // a session may have a newer configuration

 private:
  Inject<EventSystem> eventSystem;
  Inject<config::GameConfig> gameConfig;
};

}  // namespace lumaro
