#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Sends analytics events about the player's actions and the game's performance.
struct AnalyticsFeature {
  static void BindApp(DiContainer& app);
  static void BindSession(DiContainer& session);
  static void BindFrontend(DiContainer& frontend);
};

}  // namespace lumaro
