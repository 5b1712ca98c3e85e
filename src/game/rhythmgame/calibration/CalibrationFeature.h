#pragma once
#include "game/app/contexts/Feature.h"
#include "model/config/interface.fwd.h"

namespace lumaro {

// Lets the player set the delay between the music and their taps.
struct CalibrationFeature {
  static void BindSession(DiContainer& session);
  static void RegisterTypes();
  static void DefineSessionScreens(ContextScreens& screens, const config::UIConfigScreens& assets);
};

}  // namespace lumaro
