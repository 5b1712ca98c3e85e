#pragma once
#include "game/app/contexts/Feature.h"
#include "model/config/interface.fwd.h"

namespace lumaro {

// Rewards that the player can get in the menus by watching an ad.
struct AdOffersFeature {
  static void BindFrontend(DiContainer& frontend);
  static void RegisterTypes();
  static void DefineFrontendScreens(ContextScreens& screens, const config::UIConfigScreens& assets);
};

}  // namespace lumaro
