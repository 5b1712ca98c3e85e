#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// The screen that shows touches and their latency: "QA/Touches" in the console's menu.
struct TouchDebuggingFeature {
  static void BindSession(DiContainer& session);
  static void RegisterTypes();
  static void DefineSessionScreens(ContextScreens& screens, const config::UIConfigScreens& assets);
};

}  // namespace lumaro
