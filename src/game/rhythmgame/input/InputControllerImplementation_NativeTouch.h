#pragma once
#include "engine/EngineClasses.h"
#include "game/rhythmgame/input/iInputControllerImplementation.h"

namespace lumaro {

class AppContextFeatureFlags;

// The default implementation. It reads touches directly from the device, with the exact time of each touch.
class InputControllerImplementation_NativeTouch final : public InputControllerImplementation {
 public:
  InputControllerImplementation_NativeTouch();
  void Dispose() override;
  void Tick() override;
  void StartImplementation() override;
  void StopImplementation() override;
  double GetSystemTime() override;  // returns 0 if the feature for exact touch times is disabled

 private:
  bool StartsOnUI(Vec2 position) override;

  Inject<AppContextFeatureFlags> featureFlags;
  Inject<EventSystem> eventSystem{optional};
  Vec2 realScreenResolution{1, 1};  // physical pixels
};

}  // namespace lumaro
