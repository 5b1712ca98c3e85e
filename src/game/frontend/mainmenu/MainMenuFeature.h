#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// The frame of the menus: tab bar, background, and the flows between the tabs.
struct MainMenuFeature {
  static void BindApp(DiContainer& app);
  static void BindFrontend(DiContainer& frontend);
  static void RegisterTypes();
  static void DefineFrontendScreens(ContextScreens& screens, const config::UIConfigScreens& assets);
};

}  // namespace lumaro
