#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Makes the classes of this folder known to templates.
struct ComponentLibraryFeature {
  static void BindApp(DiContainer& app);
  static void RegisterTypes();
};

}  // namespace lumaro
