#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Measures load times and the frame rates of songs for the developers.
struct PerformanceAnalyticsFeature {
  static void BindApp(DiContainer& app);
};

}  // namespace lumaro
