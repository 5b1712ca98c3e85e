#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Binds PaymentsTestUI, which "QA/Payments" in the console's menu opens.
struct PaymentsTestFeature {
  static void BindSession(DiContainer& session);
  static void RegisterTypes();
};

}  // namespace lumaro
