#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Registers the widgets for videos and picture sequences.
struct VideoFeature {
  static void RegisterTypes();
};

}  // namespace lumaro
