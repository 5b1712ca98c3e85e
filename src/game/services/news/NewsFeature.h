#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Which news stories the player sees.
struct NewsFeature {
  static void BindSession(DiContainer& session);
};

}  // namespace lumaro
