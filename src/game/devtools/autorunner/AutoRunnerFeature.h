#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Tools that play by themselves, and what marketing chooses for its films.
struct AutoRunnerFeature {
  static void RegisterTypes();
  static void DefineFrontendScreens(ContextScreens& screens, const config::UIConfigScreens& assets);
};

}  // namespace lumaro
