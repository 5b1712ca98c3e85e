#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Reports how the game is played and how well it runs.
struct AnalyticsFeature {
  static void BindApp(DiContainer& app);
  static void BindSession(DiContainer& session);
  static void BindFrontend(DiContainer& frontend);
};

}  // namespace lumaro
