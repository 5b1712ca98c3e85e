#pragma once
#include "engine/app/Keyboard.h"
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Shows or hides the console at each press of a key. The key's character reaches no text field.
class OVCToggleOnKey final : public Component {
 public:
  static OVCToggleOnKey* RegisterToConsole();  // none without a console
  Key key = Key::BackQuote;
  void OnUpdate() override;

 private:
  bool held = false;

 public:
  using Authored = Fields<Component, &OVCToggleOnKey::key>;
};

}  // namespace lumaro
