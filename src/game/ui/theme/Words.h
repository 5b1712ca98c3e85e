#pragma once
#include "engine/scene/SceneObject.h"
#include "game/ui/theme/Theme.h"

namespace lumaro {

// Gives the text on the same object its place in the type scale: typeface, size and ink. Put it beside any label;
// nobody else sets fonts or sizes. A tint that the label is given later stays, until it gets another ink.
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
  bool counts = false;  // a number that changes: all digits are as wide as "0"

 public:
  using Authored = Fields<Component, &Words::role, &Words::ink, &Words::counts>;
};

}  // namespace lumaro
