#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Connects the game with the player's music library.
struct MusicLibraryFeature {
  static void BindSession(DiContainer& session);
};

}  // namespace lumaro
