#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// The tutorials that explain the menus to a new player.
struct TutorialsFeature {
  static void BindSession(DiContainer& session);
  static void RegisterTypes();
};

}  // namespace lumaro
