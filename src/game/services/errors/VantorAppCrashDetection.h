#pragma once

namespace lumaro {

class AppCrashDetection;
struct Performance_AppStateChangedEvent;

// Tells AppCrashDetection what the game is doing: which scene it loads or shows, and for which song.
class VantorAppCrashDetection final : public Object {
 public:
  void OnInjected() override;

 private:
  void OnAppStateChanged(const Performance_AppStateChangedEvent& event);

  Inject<AppCrashDetection> appCrashDetection;
  Inject<Signal<Performance_AppStateChangedEvent>> appStateChanged;
};

}  // namespace lumaro
