#pragma once
#include "engine/EngineClasses.h"
#include "game/rhythmgame/input/iInputControllerImplementation.h"

namespace lumaro {

class AppContextFeatureFlags;

// The usual way: touches past the engine's own input, each with the moment at which the finger landed.
class InputControllerImplementation_NativeTouch final : public InputControllerImplementation {
 public:
  InputControllerImplementation_NativeTouch();
  void Dispose() override;
  void Tick() override;
  void StartImplementation() override;
  void StopImplementation() override;
  double GetSystemTime() override;  // 0 while nobody asks how old touches are

 private:
  bool StartsOnUI(Vec2 position) override;

  Inject<AppContextFeatureFlags> featureFlags;
  Inject<EventSystem> eventSystem{optional};
  Vec2 realScreenResolution{1, 1};  // physical pixels
};

}  // namespace lumaro
