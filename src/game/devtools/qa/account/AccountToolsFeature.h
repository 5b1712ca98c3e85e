#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Binds tools to test logins.
struct AccountToolsFeature {
  static void BindSession(DiContainer& session);
  static void RegisterTypes();
};

}  // namespace lumaro
