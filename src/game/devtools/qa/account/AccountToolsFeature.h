#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// What developers need to try logins.
struct AccountToolsFeature {
  static void BindSession(DiContainer& session);
  static void RegisterTypes();
};

}  // namespace lumaro
