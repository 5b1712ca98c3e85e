#pragma once
#include "core/time/Clock.h"
#include "data/ConfigHandle.h"
#include "engine/scene/SceneObject.h"
#include "game/app/contexts/PauseResumeOrRestartEvent.h"
#include "game/app/lifecycle/RestartEvent.h"
#include "model/config/game.fwd.h"

namespace lumaro {

// Dispatches an event when the app goes to the background or returns. After a long absence it restarts the session,
// because the data of the player and the server may be out of date.
class AppPauseResumeRestartDetection final : public Component {
 public:
  bool StartUpSequenceComplete = false;  // set by the start of the app; before that there is no session to restart
  // During a purchase the absence may be longer.
  void SetIAPPurchaseActive(bool active) { isIAPPurchaseActive = active; }
  // With true, no restart follows a long absence. It would lose a song or commands that the server has not received, or
  // end the player's session on another device.
  void SetStaysAfterAbsence(bool value) { staysAfterAbsence = value; }
  void SetToForceRestartOnResume() { forceRestartOnResume = true; }
  void DebugSetPaused(bool paused) { OnAppPause(paused); }
  void DebugDispatchRestarting();  // acts as after a long absence

  void OnAppPause(bool paused) override;
  void OnUpdate() override;

 private:
  void Pause();
  void Resume();
  std::string ReasonToRestart(TimeSpan away);  // empty: no restart
  TimeSpan LongestPause() const;
  bool CanRestart() const;

  Inject<ConfigHandle<config::GameConfig>> gameConfig;
  Inject<Signal<RestartEvent>> restart;
  Inject<Signal<PauseResumeOrRestartEvent>> pauseResumeOrRestart;
  DateTime lastActive = SystemClock::Read();  // the last frame before the pause, because a sleep is told afterwards
  bool isPaused = false, isIAPPurchaseActive = false, staysAfterAbsence = false, forceRestartOnResume = false;

 public:
  using Authored = Fields<Component>;
};

}  // namespace lumaro
