#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// The cheats as players have them: switched off. A working ICheatUtils that is bound before this one stays.
struct CheatsFeature {
  static void BindSession(DiContainer& session);
};

}  // namespace lumaro
