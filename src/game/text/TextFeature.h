#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Binds the classes for fonts and for texts in the player's language.
struct TextFeature {
  static void BindBootstrap(DiContainer& bootstrap);
  static void BindSession(DiContainer& session);
};

}  // namespace lumaro
