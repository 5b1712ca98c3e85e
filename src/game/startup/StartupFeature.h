#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Binds the commands that start and end a session and that change between the menus and a song.
struct StartupFeature {
  static void BindApp(DiContainer& app);
  static void BindSession(DiContainer& session);
  static void RegisterTypes();
};

}  // namespace lumaro
