#pragma once
#include "game/rhythmgame/input/iInputControllerImplementation.h"

namespace lumaro {

class DeviceSettings;

enum class InputControllerImplementationType { Engine, NativeTouch, EngineUI, NativeIOS };

// Chooses where touches come from, once in a session. A setting of the device may name another way than the usual one.
class InputControllerFactory final : public Object {
 public:
  Ref<iInputControllerImplementation> Create();
  // NativeTouch for any other name
  static InputControllerImplementationType GetInputImplementationOverride(std::string_view name);

 private:
  Inject<DiContainer> container;
  Inject<DeviceSettings> deviceSettings;
};

}  // namespace lumaro
