#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// The help pages that ship with the game.
struct HelpFeature {
  static void BindApp(DiContainer& app);
  static void RegisterTypes();
};

}  // namespace lumaro
