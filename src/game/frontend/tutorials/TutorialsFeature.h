#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// The tutorials that guide a new player through the menus.
struct TutorialsFeature {
  static void BindSession(DiContainer& session);
  static void RegisterTypes();
};

}  // namespace lumaro
