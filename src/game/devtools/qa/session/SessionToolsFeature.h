#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Binds the list of rewards that the player got in this session. "QA/Transactions" in the console's menu writes it to
// the log.
struct SessionToolsFeature {
  static void BindSession(DiContainer& session);
};

}  // namespace lumaro
