#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Working cheats in place of a player's, their menu entries, and the dialog for currencies: "Cheats/Currencies".
struct DeveloperCheatsFeature {
  static void BindSession(DiContainer& session);
  static void RegisterTypes();
  static void DefineSessionScreens(ContextScreens& screens, const config::UIConfigScreens& assets);
};

}  // namespace lumaro
