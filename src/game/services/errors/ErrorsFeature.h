#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Reports errors, crashes and hangs to the player and the developers.
struct ErrorsFeature {
  static void BindApp(DiContainer& app);
};

}  // namespace lumaro
