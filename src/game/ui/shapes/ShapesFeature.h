#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Registers the components for shapes that are calculated in code.
struct ShapesFeature {
  static void RegisterTypes();
};

}  // namespace lumaro
