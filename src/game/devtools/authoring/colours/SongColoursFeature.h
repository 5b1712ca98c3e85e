#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Binds two menu entries. "QA/Song colours" shows the chosen song in its colours until it is pressed again, and
// "QA/Save song colours" saves a picture of each song.
struct SongColoursFeature {
  static void BindSession(DiContainer& session);
  static void RegisterTypes();
};

}  // namespace lumaro
