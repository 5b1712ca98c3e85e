#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Events: totalisers, song leaderboards and shuffles.
struct EventsFeature {
  static void BindSession(DiContainer& session);
  static void BindFrontend(DiContainer& frontend);
  static void RegisterTypes();
  static void DefineFrontendScreens(ContextScreens& screens, const config::UIConfigScreens& assets);
};

}  // namespace lumaro
