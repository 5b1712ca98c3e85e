#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Tells the player and the developers about failures, crashes and hangs.
struct ErrorsFeature {
  static void BindApp(DiContainer& app);
};

}  // namespace lumaro
