#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// The developer console, with the menu entries for the game's own switches and reports.
struct ConsoleFeature {
  static void BindBootstrap(DiContainer& bootstrap, bool opensOnError);
  static void BindApp(DiContainer& app);
  static void BindSession(DiContainer& session);
  static void RegisterTypes();
};

}  // namespace lumaro
