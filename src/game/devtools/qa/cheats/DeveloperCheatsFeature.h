#pragma once
#include "game/app/contexts/Feature.h"
#include "model/config/interface.fwd.h"

namespace lumaro {

// Replaces the game's ICheatUtils, which does nothing, by working cheats. Also binds their menu entries and the dialog
// "Cheats/Currencies".
struct DeveloperCheatsFeature {
  static void BindSession(DiContainer& session);
  static void RegisterTypes();
  static void DefineSessionScreens(ContextScreens& screens, const config::UIConfigScreens& assets);
};

}  // namespace lumaro
