#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// The menu folder "Graphics".
struct GraphicsToolsFeature {
  static void BindApp(DiContainer& app);
};

}  // namespace lumaro
