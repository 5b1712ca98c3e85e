#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// The elements that show a song.
struct SongInfoFeature {
  static void RegisterTypes();
};

}  // namespace lumaro
