#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// The developers' choice of A/B tests at the start of a session: "Settings/AB tests/Choose them at the start".
struct ABTestItemsFeature {
  static void BindApp(DiContainer& app);
  static void RegisterTypes();
};

}  // namespace lumaro
