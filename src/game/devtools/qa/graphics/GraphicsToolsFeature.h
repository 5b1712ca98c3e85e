#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Binds the entries under "Graphics" in the console's menu.
struct GraphicsToolsFeature {
  static void BindApp(DiContainer& app);
};

}  // namespace lumaro
