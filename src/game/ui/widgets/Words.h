#pragma once
#include "engine/scene/SceneObject.h"
#include "game/ui/widgets/Theme.h"

namespace lumaro {

// Sets the text style and the ink of the label on the same object. All labels use this component instead of their own
// fonts and sizes. If other code changes the label's tint, it stays until the ink changes.
class Words final : public Component, public IThemed {
 public:
  void Set(TextRole newRole, Ink newInk);
  void SetInk(Ink newInk) { Set(role, newInk); }

  void OnCreated() override { Apply(); }
  void OnEnabled() override { Apply(); }
  void OnThemeChanged() override { Apply(); }

 private:
  void Apply();
  TextRole role = TextRole::Body;
  Ink ink = Ink::Chalk;
  std::optional<Color> inkShown;
  bool counts = false;  // for changing numbers: all digits get the width of "0"

 public:
  using Authored = Fields<Component, &Words::role, &Words::ink, &Words::counts>;
};

}  // namespace lumaro
