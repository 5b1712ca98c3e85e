#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Plays songs, and knows the components that sound or move with the music.
struct MusicFeature {
  static void BindApp(DiContainer& app);
  static void RegisterTypes();
};

}  // namespace lumaro
