#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

class TemplateCopies;

// Binds everything around the track: the camera, the shadow, the cover, and the effects of a track skin.
struct SurroundingsFeature {
  static void RegisterTypes();
  static void BindSong(DiContainer& song, const config::GameConfig& gameConfig, TemplateCopies& copies);
};

}  // namespace lumaro
