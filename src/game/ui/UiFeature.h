#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// What all screens are made of: the screen manager, input locks, popups, toasts, lists and currency bars.
struct UiFeature {
  static void BindBootstrap(DiContainer& bootstrap);
  static void BindApp(DiContainer& app);
  static void BindSession(DiContainer& session);
  static void BindFrontend(DiContainer& frontend);
  static void BindSong(DiContainer& song);
  static void RegisterTypes();
  static void DefineSessionScreens(ContextScreens& screens, const config::UIConfigScreens& assets);
  static void DefineFrontendScreens(ContextScreens& screens);
};

}  // namespace lumaro
