#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Binds the loader of sound banks and the class that plays sounds.
struct AudioFeature {
  static void BindBootstrap(DiContainer& bootstrap);
  static void BindSession(DiContainer& session);
};

}  // namespace lumaro
