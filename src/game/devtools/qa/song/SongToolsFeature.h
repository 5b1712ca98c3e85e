#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Binds the testers' tools for a song: FlawlessPlay, and menu entries under "Song".
struct SongToolsFeature {
  static void BindSong(DiContainer& song);
  static void BindFlawlessPlay(DiContainer& song);  // alone, for authors of beatmaps
};

}  // namespace lumaro
