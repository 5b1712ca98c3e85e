#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Turns touches into taps, holds and swipes on the lanes.
struct InputFeature {
  static void BindSession(DiContainer& session);
  static void BindSong(DiContainer& song);
};

}  // namespace lumaro
