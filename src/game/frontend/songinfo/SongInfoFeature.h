#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// The widgets that describe a song.
struct SongInfoFeature {
  static void RegisterTypes();
};

}  // namespace lumaro
