#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Binds the classes that download, cache and load assets. Those of the app remain when a session ends. Those of a
// session know which songs the player owns.
struct AssetsFeature {
  static void BindBootstrap(DiContainer& bootstrap);
  static void BindApp(DiContainer& app);
  static void BindSession(DiContainer& session);
  static void BindFrontend(DiContainer& frontend);
  static void BindSong(DiContainer& song);
  static void RegisterTypes();
};

}  // namespace lumaro
