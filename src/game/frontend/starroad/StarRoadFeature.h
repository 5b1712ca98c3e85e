#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// The road of star milestones and its venues.
struct StarRoadFeature {
  static void BindFrontend(DiContainer& frontend);
  static void RegisterTypes();
  static void DefineFrontendScreens(ContextScreens& screens, const config::UIConfigScreens& assets);
};

}  // namespace lumaro
