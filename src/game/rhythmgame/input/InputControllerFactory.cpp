/*
 * Chooses the class that supplies touches: Create parses a name from the developer settings into
 * an enum value and lets the container build the matching implementation.
 */
#include "game/rhythmgame/input/InputControllerFactory.h"

#include "game/config/DeveloperSettings.h"
#include "game/rhythmgame/input/InputControllerImplementation_Engine.h"
#include "game/rhythmgame/input/InputControllerImplementation_EngineUI.h"
#include "game/rhythmgame/input/InputControllerImplementation_NativeIOS.h"
#include "game/rhythmgame/input/InputControllerImplementation_NativeTouch.h"

namespace lumaro {

Ref<iInputControllerImplementation> InputControllerFactory::Create() {
  switch (GetInputImplementationOverride(developerSettings->OverrideInputImplementationName.Value())) {
    case InputControllerImplementationType::NativeTouch:
      return container->Create<InputControllerImplementation_NativeTouch>();
    case InputControllerImplementationType::EngineUI:
      return container->Create<InputControllerImplementation_EngineUI>();
    case InputControllerImplementationType::NativeIOS:
      return container->Create<InputControllerImplementation_NativeIOS>();
    // Leaves the switch for the return below, which therefore also serves a value that no case
    // covers.
    case InputControllerImplementationType::Engine: break;
  }
  return container->Create<InputControllerImplementation_Engine>();
}

InputControllerImplementationType InputControllerFactory::GetInputImplementationOverride(std::string_view name) {
  // The name must match an enumerator exactly: "EngineUI" selects that implementation, while
  // "engine" fails to parse and gives NativeTouch, so a mistyped setting ends in the default
  // instead of an error.
  return EnumParse<InputControllerImplementationType>(name).value_or(InputControllerImplementationType::NativeTouch);
}

}  // namespace lumaro
