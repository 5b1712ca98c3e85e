#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// The displays of what the game measures of its own speed, and performance runs: "Performance/…" in the console's menu.
struct PerformanceFeature {
  static void BindApp(DiContainer& app);
  static void RegisterTypes();
  static void DefineSessionScreens(ContextScreens& screens, const config::UIConfigScreens& assets);
};

}  // namespace lumaro
