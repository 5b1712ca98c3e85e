#pragma once

namespace lumaro {

enum class PauseResumeOrRestart { Paused, Resumed, Restarting };

// Dispatched when the app goes to the background and when it returns. After a long absence the session restarts.
struct PauseResumeOrRestartEvent {
  PauseResumeOrRestart Action{};
};

}  // namespace lumaro
