#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Binds the services for the sounds of the app: the audio states, the equaliser and the music in the menus.
struct SoundscapeFeature {
  static void BindBootstrap(DiContainer& bootstrap);
  static void BindApp(DiContainer& app);
  static void BindSession(DiContainer& session);
};

}  // namespace lumaro
