#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Binds the classes that choose the graphics quality, and registers the components for lighting and decorating scenes.
struct GraphicsFeature {
  static void BindApp(DiContainer& app);
  static void RegisterTypes();
  static void SetupShaders();  // reads the shader settings from the content; called when the first scene has loaded
};

}  // namespace lumaro
