#pragma once
#include "game/app/contexts/Feature.h"
#include "model/config/interface.fwd.h"

namespace lumaro {

// Rewards, and the boxes and cases that hold them (../boxes, ../cases).
struct RewardsFeature {
  static void BindSession(DiContainer& session);
  static void BindFrontend(DiContainer& frontend);
  static void BindSong(DiContainer& song);
  static void RegisterTypes();
  static void DefineFrontendScreens(ContextScreens& screens, const config::UIConfigScreens& assets);
};

}  // namespace lumaro
