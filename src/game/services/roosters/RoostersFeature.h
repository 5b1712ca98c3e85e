#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Services that let screens read and change parts of the profile: badges, passes, features and deluxe charts.
struct RuleClientsFeature {
  static void BindSession(DiContainer& session);
};

}  // namespace lumaro
