#pragma once
#include "core/time/TimeSpan.h"

namespace lumaro {

enum class PauseResumeOrRestart { Paused, Resumed, Restarting };

// Dispatched when the app goes to the background and when it returns. After a long absence the session restarts.
struct PauseResumeOrRestartEvent {
  PauseResumeOrRestart Action{};
};

namespace AppLifeCycle {

// The same for components of a scene. Only AppLifeCycle::AppPauseResumeRestartDetection dispatches it.
struct PauseResumeOrRestartEvent {
  PauseResumeOrRestart Action{};
  TimeSpan TimeTaken;  // length of the pause
};

}  // namespace AppLifeCycle

}  // namespace lumaro
