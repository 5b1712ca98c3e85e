#pragma once

namespace lumaro {

enum class PauseResumeOrRestart { Paused, Resumed, Restarting };

// The app has gone to the background, or has come back: to go on, or to restart its session because it was away too
// long.
struct PauseResumeOrRestartEvent {
  PauseResumeOrRestart Action{};
};

}  // namespace lumaro
