#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Linking the account to outside identities, getting an older one back, and deleting it.
struct AccountFeature {
  static void BindSession(DiContainer& session);
  static void RegisterTypes();
  static void DefineSessionScreens(ContextScreens& screens, const config::UIConfigScreens& assets);
  static void DefineFrontendScreens(ContextScreens& screens, const config::UIConfigScreens& assets);
};

}  // namespace lumaro
