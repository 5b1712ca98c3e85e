#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Where an installation came from, the links that open the app, and events for outside measuring services.
struct AttributionFeature {
  static void BindBootstrap(DiContainer& bootstrap);
  static void BindSession(DiContainer& session);
};

}  // namespace lumaro
