#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Registers components that show pictures on screens, from the app or downloaded.
struct ImagesFeature {
  static void RegisterTypes();
};

}  // namespace lumaro
