#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Tools that play by themselves, and what marketing chooses for its films: "Auto/…" and "Marketing/…" in the console.
struct AutoRunnerFeature {
  static void BindApp(DiContainer& app);
  static void BindSession(DiContainer& session);
  static void RegisterTypes();
  static void DefineFrontendScreens(ContextScreens& screens, const config::UIConfigScreens& assets);
};

}  // namespace lumaro
