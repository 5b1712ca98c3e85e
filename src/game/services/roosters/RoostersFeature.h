#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// The "new" badges of the player's profile.
struct RoostersFeature {
  static void BindSession(DiContainer& session);
};

}  // namespace lumaro
