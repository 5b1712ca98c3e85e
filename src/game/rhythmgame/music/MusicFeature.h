#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Binds the music player, and registers the components that make sounds or move to the music.
struct MusicFeature {
  static void BindApp(DiContainer& app);
  static void RegisterTypes();
};

}  // namespace lumaro
