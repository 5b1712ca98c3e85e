#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// What testers have in a song: a faultless player, and menu entries under "Song".
struct SongToolsFeature {
  static void BindSong(DiContainer& song);
};

}  // namespace lumaro
