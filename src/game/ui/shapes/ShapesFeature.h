#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Shapes that are drawn from numbers, and what bends or tints them.
struct ShapesFeature {
  static void RegisterTypes();
};

}  // namespace lumaro
