#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// What every other feature stands on: events, time, logging, the device and the life of the app.
struct AppFeature {
  static void BindBootstrap(DiContainer& bootstrap);
  static void BindApp(DiContainer& app);
  static void BindSession(DiContainer& session);
  static void BindFrontend(DiContainer& frontend);
  static void BindSong(DiContainer& song);
  static void RegisterTypes();
};

}  // namespace lumaro
