#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Fetches, keeps and hands out assets. The services of the app outlive a session; the others know what the player owns.
struct AssetsFeature {
  static void BindBootstrap(DiContainer& bootstrap);
  static void BindApp(DiContainer& app);
  static void BindSession(DiContainer& session);
  static void BindFrontend(DiContainer& frontend);
  static void BindSong(DiContainer& song);
  static void RegisterTypes();
};

}  // namespace lumaro
