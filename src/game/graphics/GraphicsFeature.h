#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Decides what a weak device leaves out, and gives artists what they need to light and dress a scene.
struct GraphicsFeature {
  static void BindApp(DiContainer& app);
  static void RegisterTypes();
  static void SetupShaders();  // as the content says, when the first scene has loaded
};

}  // namespace lumaro
