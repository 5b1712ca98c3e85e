#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// The testers' panel for payments: "QA/Payments" in the console's menu.
struct PaymentsTestFeature {
  static void BindSession(DiContainer& session);
  static void RegisterTypes();
};

}  // namespace lumaro
