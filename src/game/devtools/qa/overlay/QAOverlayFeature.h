#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// The QA overlay with its panels: "QA/Overlay" in the console's menu, or F2.
struct QAOverlayFeature {
  static void BindSession(DiContainer& session);
  static void RegisterTypes();
  static void DefineSessionScreens(ContextScreens& screens, const config::UIConfigScreens& assets);
};

}  // namespace lumaro
