#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Binds the services that report how a song is played.
struct SongAnalyticsFeature {
  static void BindSong(DiContainer& song);
};

}  // namespace lumaro
