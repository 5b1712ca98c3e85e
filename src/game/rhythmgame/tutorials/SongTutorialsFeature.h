#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Names the tutorials during songs, and which players need them.
struct SongTutorialsFeature {
  static void BindSong(DiContainer& song);
};

}  // namespace lumaro
