#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Animations of the interface: their actions, the steps of chains, and the widgets that play them.
struct MotionFeature {
  static void RegisterTypes();
};

}  // namespace lumaro
