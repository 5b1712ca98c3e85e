#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// What screens ask instead of the profile: badges, passes, features, deluxe charts.
struct RuleClientsFeature {
  static void BindSession(DiContainer& session);
};

}  // namespace lumaro
