#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// The player's ways to customer support.
struct SupportFeature {
  static void BindSession(DiContainer& session);
  static void BindFrontend(DiContainer& frontend);
};

}  // namespace lumaro
