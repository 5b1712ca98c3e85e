#include "game/services/analytics/performance/StartupTimes.h"

#include "game/app/lifecycle/AppState.h"
#include "game/services/analytics/performance/LoadTimings.h"
#include "game/services/analytics/performance/VantorPerformanceTesting.h"

namespace lumaro {

void StartupTimes::OnInjected() { appStateChanged->Add(this, &StartupTimes::OnAppStateChanged); }

void StartupTimes::OnAppStateChanged(const Performance_AppStateChangedEvent& event) {
  const std::string stage(EnumName(event.CurrentStage));
  const bool isLoad = stage.starts_with("Loading");
  if (isLoad) loadTimes->StartNewLoad(stage);
  else loadTimes->EndLoadingTimers(/*flush=*/true);
  if (hasStarted) return;
  LoadTimings::Record(stage);
  if (event.CurrentStage != Performance_AppStateChangedEvent::Stage::LoadedIntoMainMenu) return;
  hasStarted = true;
  LoadTimings::Finish();
  loadTimes->AppLoadComplete();
}

}  // namespace lumaro
