#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// The ways in which the player can contact the support.
struct SupportFeature {
  static void BindSession(DiContainer& session);
  static void BindFrontend(DiContainer& frontend);
};

}  // namespace lumaro
