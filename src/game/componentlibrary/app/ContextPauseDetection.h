#pragma once
#include "engine/scene/SceneObject.h"
#include "game/app/contexts/PauseResumeOrRestartEvent.h"
#include "game/app/lifecycle/RestartEvent.h"

namespace lumaro::AppLifeCycle {

// Dispatches events in the contexts of the scene, the session and the app when the app pauses and resumes. After a long
// pause it restarts the game. The game has a class of the same name in app/lifecycle, which reads the configuration.
class AppPauseResumeRestartDetection : public Component {
 public:
  TimeSpan RestartAfterDuration;  // zero: never restart

  void DebugSetPaused(bool paused) { OnAppPause(paused); }
  void DebugDispatchRestarting();  // acts as after a pause of five hours
  void OnAppPause(bool paused) override;

 protected:
  virtual void Restart();
  virtual void Dispatch(PauseResumeOrRestart action, TimeSpan timeTaken);

 private:
  void Resume(DateTime now);

  Inject<Signal<RestartEvent>> restart{optional};
  DateTime pausedTime;
  bool isPaused = false;

 public:
  using Authored = Fields<Component>;
};

}  // namespace lumaro::AppLifeCycle
