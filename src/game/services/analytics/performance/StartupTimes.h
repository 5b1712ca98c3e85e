#pragma once

namespace lumaro {

class VantorLoadTimeTracker;
struct Performance_AppStateChangedEvent;

// Measures every load of the game. The steps of the start, up to the first home screen, are written to LoadTimings.
class StartupTimes final : public Object {
 public:
  void OnInjected() override;

 private:
  void OnAppStateChanged(const Performance_AppStateChangedEvent& event);

  Inject<Signal<Performance_AppStateChangedEvent>> appStateChanged;
  Inject<VantorLoadTimeTracker> loadTimes;
  bool hasStarted = false;
};

}  // namespace lumaro
