#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Selects the news stories for the player.
struct NewsFeature {
  static void BindSession(DiContainer& session);
};

}  // namespace lumaro
