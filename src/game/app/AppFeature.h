#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Binds the basic services of the game: events, time, logging, the device, and restarts.
struct AppFeature {
  static void BindBootstrap(DiContainer& bootstrap);
  static void BindApp(DiContainer& app);
  static void BindSession(DiContainer& session);
  static void BindFrontend(DiContainer& frontend);
  static void BindSong(DiContainer& song);
  static void RegisterTypes();
};

}  // namespace lumaro
