#include "game/services/analytics/performance/PerformanceAnalyticsFeature.h"

#include "game/services/analytics/performance/StartupTimes.h"
#include "game/services/analytics/performance/VantorPerformanceTesting.h"

namespace lumaro {

void PerformanceAnalyticsFeature::BindApp(DiContainer& app) {
  app.Bind<VantorPerformanceTesting>();
  app.Bind<VantorLoadTimeTracker>();
  app.Bind<StartupTimes>();
}

}  // namespace lumaro
