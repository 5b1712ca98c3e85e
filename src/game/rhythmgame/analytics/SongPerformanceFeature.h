#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Binds the services that report loading times and the frame rates of songs.
struct SongPerformanceFeature {
  static void BindApp(DiContainer& app);
  static void BindSong(DiContainer& song);
};

}  // namespace lumaro
