#pragma once
#include "engine/scene/SceneObject.h"
#include "game/app/lifecycle/PauseResumeOrRestartEvent.h"
#include "game/app/lifecycle/RestartEvent.h"

namespace lumaro::AppLifeCycle {

struct PauseResumeOrRestartEvent {
  PauseResumeOrRestart Action{};
  TimeSpan TimeTaken;  // how long the app was paused
};

// Tells the scene's, the session's and the app's context when the app pauses and resumes, and asks for a restart after
// a long pause. The game does not use it: its own class of this name, in app/lifecycle, follows the configuration.
class AppPauseResumeRestartDetection : public Component {
 public:
  TimeSpan RestartAfterDuration;  // zero: never

  void DebugSetPaused(bool paused) { OnAppPause(paused); }
  void DebugDispatchRestarting();  // as after a pause of five hours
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
