#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// The resource "OVConsoleConfig": the console's font and the template of its canvas view.
// Without this resource the console uses the default font and its immediate-mode view.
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
