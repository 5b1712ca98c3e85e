#pragma once
#include "engine/input/Keyboard.h"
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Shows or hides the console when a key is pressed. The key does not write its character into a text field.
class OVCToggleOnKey final : public Component {
 public:
  static OVCToggleOnKey* RegisterToConsole();  // null when there is no console
  Key key = Key::BackQuote;
  void OnUpdate() override;

 private:
  bool held = false;

 public:
  using Authored = Fields<Component, &OVCToggleOnKey::key>;
};

}  // namespace lumaro
