#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Registers the actions, chain steps and widgets for animations of the interface.
struct MotionFeature {
  static void RegisterTypes();
};

}  // namespace lumaro
