#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Binds the cheats for players, which are switched off. If a working ICheatUtils was bound before, it is kept.
struct CheatsFeature {
  static void BindSession(DiContainer& session);
};

}  // namespace lumaro
