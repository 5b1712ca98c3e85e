#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Decides what a weak device leaves out.
struct GraphicsFeature {
  static void BindApp(DiContainer& app);
};

}  // namespace lumaro
