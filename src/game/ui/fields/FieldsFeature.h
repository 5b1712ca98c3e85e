#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Widgets that show a value and follow its changes.
struct FieldsFeature {
  static void BindApp(DiContainer& app);
  static void RegisterTypes();
};

}  // namespace lumaro
