#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Widgets that show videos and picture sequences.
struct VideoFeature {
  static void RegisterTypes();
};

}  // namespace lumaro
