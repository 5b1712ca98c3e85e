#pragma once
#include "game/app/contexts/Feature.h"
#include "model/config/interface.fwd.h"

namespace lumaro {

// Binds the performance monitor, recordings and performance runs. Their entries are under "Performance/…" in the
// console's menu.
struct PerformanceFeature {
  static void BindApp(DiContainer& app);
  static void RegisterTypes();
  static void DefineSessionScreens(ContextScreens& screens, const config::UIConfigScreens& assets);
};

}  // namespace lumaro
