#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// The options menu and its dialogs.
struct OptionsFeature {
  static void RegisterTypes();
  static void DefineFrontendScreens(ContextScreens& screens);
};

}  // namespace lumaro
