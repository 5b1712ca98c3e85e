#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// The lighting and the props of three-dimensional scenes.
struct SceneryFeature {
  static void RegisterTypes();
};

}  // namespace lumaro
