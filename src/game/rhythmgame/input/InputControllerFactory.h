#pragma once
#include "game/rhythmgame/input/iInputControllerImplementation.h"

namespace lumaro {

class DeveloperSettings;

enum class InputControllerImplementationType { Engine, NativeTouch, EngineUI, NativeIOS };

// Creates the source of touches, once per session. A device setting can select another implementation than the default.
class InputControllerFactory final : public Object {
 public:
  Ref<iInputControllerImplementation> Create();
  // returns NativeTouch for an unknown name
  static InputControllerImplementationType GetInputImplementationOverride(std::string_view name);

 private:
  Inject<DiContainer> container;
  Inject<DeveloperSettings> developerSettings;
};

}  // namespace lumaro
