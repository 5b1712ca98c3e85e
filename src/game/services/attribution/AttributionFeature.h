#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Finds out how players came to the game, handles links that open the app, and sends events to external measuring
// services.
struct AttributionFeature {
  static void BindBootstrap(DiContainer& bootstrap);
  static void BindSession(DiContainer& session);
};

}  // namespace lumaro
