#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Reports how fast the game loads and how smoothly songs run.
struct SongPerformanceFeature {
  static void BindApp(DiContainer& app);
  static void BindSong(DiContainer& song);
};

}  // namespace lumaro
