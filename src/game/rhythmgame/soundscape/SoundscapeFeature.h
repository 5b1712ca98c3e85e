#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// What the app sounds like from its first screen on: audio states, the equaliser and the music of the menus.
struct SoundscapeFeature {
  static void BindBootstrap(DiContainer& bootstrap);
  static void BindApp(DiContainer& app);
  static void BindSession(DiContainer& session);
};

}  // namespace lumaro
