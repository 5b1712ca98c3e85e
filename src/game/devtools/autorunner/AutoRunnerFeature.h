#pragma once
#include "game/app/contexts/Feature.h"
#include "model/config/interface.fwd.h"

namespace lumaro {

// Tools that play the game automatically, and settings for marketing films. The console's menu has them under "Auto/…"
// and "Marketing/…".
struct AutoRunnerFeature {
  static void BindApp(DiContainer& app);
  static void BindSession(DiContainer& session);
  static void RegisterTypes();
  static void DefineFrontendScreens(ContextScreens& screens, const config::UIConfigScreens& assets);
};

}  // namespace lumaro
