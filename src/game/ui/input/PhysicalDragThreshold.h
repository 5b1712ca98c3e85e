#pragma once
#include "engine/EngineClasses.h"
#include "model/config/game.fwd.h"

namespace lumaro {

// Sets how far a finger must move to start a drag. The distance is the same on all screens, whatever their resolution.
class PhysicalDragThreshold final : public Object {
 public:
  static int Pixels(float dpi, float centimetres);  // 0: unknown; the usual value is used then
  static void Apply(EventSystem& eventSystem, const config::GameConfig& gameConfig);
  void OnInjected() override { Apply(*eventSystem, *gameConfig); }  // a session may have a newer configuration

 private:
  Inject<EventSystem> eventSystem;
  Inject<config::GameConfig> gameConfig;
};

}  // namespace lumaro
