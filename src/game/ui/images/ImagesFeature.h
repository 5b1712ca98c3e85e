#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Pictures on screens, shipped or downloaded.
struct ImagesFeature {
  static void RegisterTypes();
};

}  // namespace lumaro
