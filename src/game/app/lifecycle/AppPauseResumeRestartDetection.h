#pragma once
#include "data/ConfigHandle.h"
#include "engine/scene/SceneObject.h"
#include "game/app/lifecycle/PauseResumeOrRestartEvent.h"
#include "game/app/lifecycle/RestartEvent.h"
#include "model/config.fwd.h"

namespace lumaro {

// Tells the game when the app goes to the background and comes back. After a long absence the session starts anew: what
// it knows of player and server is then too old.
class AppPauseResumeRestartDetection final : public Component {
 public:
  bool StartUpSequenceComplete = false;  // by the start-up: from then on there is something to restart
  void SetIAPPurchaseActive(bool active) { isIAPPurchaseActive = active; }  // paying may take longer
  void SetToForceRestartOnResume() { forceRestartOnResume = true; }
  void DebugSetPaused(bool paused) { OnAppPause(paused); }
  void DebugDispatchRestarting();  // as after a long pause

  void OnAppPause(bool paused) override;

 private:
  void Pause();
  void Resume();
  std::string ReasonToRestart(TimeSpan away);  // empty: none
  TimeSpan LongestPause() const;
  bool CanRestart() const;

  Inject<ConfigHandle<config::GameConfig>> gameConfig;
  Inject<Signal<RestartEvent>> restart;
  Inject<Signal<PauseResumeOrRestartEvent>> pauseResumeOrRestart;
  DateTime pausedTime;
  bool isPaused = false, isIAPPurchaseActive = false, forceRestartOnResume = false;

 public:
  using Authored = Fields<Component>;
};

}  // namespace lumaro
