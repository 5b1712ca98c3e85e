#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Lets developers choose variants of the A/B tests when a session starts. The console's menu entry "Settings/AB
// tests/Choose them at the start" switches this off.
struct ABTestItemsFeature {
  static void BindApp(DiContainer& app, bool unattended);
  static void RegisterTypes();
};

}  // namespace lumaro
