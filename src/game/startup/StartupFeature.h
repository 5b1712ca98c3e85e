#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// The commands that start and end a session and change between the menus and a song.
struct StartupFeature {
  static void BindApp(DiContainer& app);
  static void BindSession(DiContainer& session);
  static void RegisterTypes();
};

}  // namespace lumaro
