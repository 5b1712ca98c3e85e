#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// The resource "OVConsoleConfig": the console's font and the template of its canvas view.
// Without the resource the console draws itself in the default typeface.
class OVConsoleConfig final : public Component {
 public:
  static Ref<OVConsoleConfig> Load();
  static Ref<Font> GetDefaultFont();
  static Ref<SceneObject> GetExternalUIPrefab();

 private:
  Ref<Font> font;
  Ref<SceneObject> consoleUI;

 public:
  using Authored = Fields<Component, &OVConsoleConfig::font, &OVConsoleConfig::consoleUI>;
};

}  // namespace lumaro
