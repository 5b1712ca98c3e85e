#pragma once
#include "engine/scene/SceneObject.h"
#include "game/devtools/console/OVConsoleState.h"

namespace lumaro {

// The search field of the canvas view. It is shown while the Search menu is open, and reports the text when editing
// ends.
// The component hides its object in OnCreated, so the object must be active in the template.
class OVConsoleUISearch final : public Component {
 public:
  Signal<std::string> SearchChanged;
  void SetState(const OVConsoleState& state);
  void OnCreated() override;

 private:
  void InputFieldOnEndEdit(const std::string& text) { SearchChanged.Dispatch(text); }

  Ref<InputField> searchInputField;

 public:
  using Authored = Fields<Component, &OVConsoleUISearch::searchInputField>;
};

}  // namespace lumaro
