#pragma once

namespace engine {

// Records that the player has switched to another window. Unlike minimising, this does not pause the app.
class WindowFocus {
 public:
  static void Tell(bool hasFocus);  // called by the main loop or a test
  static bool TakeLoss();           // returns true once for each loss, unless the window has the focus again
  static void IgnoreLosses();       // for automatic players, which continue in the background
};

}  // namespace engine
