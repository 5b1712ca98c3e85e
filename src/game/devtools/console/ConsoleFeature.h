#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Binds the developer console and its menu entries for the game's settings and reports.
struct ConsoleFeature {
  static void BindBootstrap(DiContainer& bootstrap, bool opensOnError);
  static void BindApp(DiContainer& app);
  static void BindSession(DiContainer& session);
  static void RegisterTypes();
};

}  // namespace lumaro
