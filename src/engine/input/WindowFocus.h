#pragma once

namespace engine {

// Remembers that the player has switched to another window. Unlike minimising, this does not pause the app.
class WindowFocus {
 public:
  static void Tell(bool hasFocus);  // by the main loop, or a test
  static bool TakeLoss();           // true once for each loss, unless the focus has come back since
  static void IgnoreLosses();       // for automatic players, which play on in the background
};

}  // namespace engine
