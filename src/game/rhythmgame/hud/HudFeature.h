#pragma once
#include "game/app/contexts/Feature.h"
#include "model/config/interface.fwd.h"

namespace lumaro {

class TemplateCopies;

// Registers and binds everything in front of a song: score, feedback, intro, tutorial and the pause screen.
struct HudFeature {
  static void BindSong(DiContainer& song, const config::GameConfig& gameConfig, TemplateCopies& copies);
  static void RegisterTypes();
  static void DefineSongScreens(ContextScreens& screens, const config::UIConfigScreens& assets);
};

}  // namespace lumaro
