#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Sound banks, and playing sounds from them.
struct AudioFeature {
  static void BindBootstrap(DiContainer& bootstrap);
  static void BindSession(DiContainer& session);
};

}  // namespace lumaro
