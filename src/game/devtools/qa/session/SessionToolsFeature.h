#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Binds two entries of the console's menu: "QA/Transactions" writes the rewards that the player got in this session to
// the log, and "QA/Fonts of this device" opens the font finder.
struct SessionToolsFeature {
  static void BindSession(DiContainer& session);
};

}  // namespace lumaro
