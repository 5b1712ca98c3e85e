#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Promos, and the bundle for returning players.
struct PromosFeature {
  static void BindFrontend(DiContainer& frontend);
  static void RegisterTypes();
};

}  // namespace lumaro
