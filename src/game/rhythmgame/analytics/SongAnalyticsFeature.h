#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Reports how a song is played.
struct SongAnalyticsFeature {
  static void BindSong(DiContainer& song);
};

}  // namespace lumaro
