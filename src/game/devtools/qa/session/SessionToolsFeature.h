#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// The list of what the player was granted in this session: "QA/Transactions" writes it to the log.
struct SessionToolsFeature {
  static void BindSession(DiContainer& session);
};

}  // namespace lumaro
