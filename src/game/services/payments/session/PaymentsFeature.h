#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Purchases for real money.
struct PaymentsFeature {
  static void BindSession(DiContainer& session);
  static void RegisterTypes();
};

}  // namespace lumaro
