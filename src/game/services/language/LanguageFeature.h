#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Selects the player's language and loads its texts.
struct LanguageFeature {
  static void BindApp(DiContainer& app);
};

}  // namespace lumaro
