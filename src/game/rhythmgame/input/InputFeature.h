#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Binds the services that provide touches to songs.
struct InputFeature {
  static void BindSession(DiContainer& session);
  static void BindSong(DiContainer& song);
};

}  // namespace lumaro
