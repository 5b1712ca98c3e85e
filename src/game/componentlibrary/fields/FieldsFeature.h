#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Registers components that show values and update when these change.
struct FieldsFeature {
  static void BindApp(DiContainer& app);
  static void RegisterTypes();
};

}  // namespace lumaro
