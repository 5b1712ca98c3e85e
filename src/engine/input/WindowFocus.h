#pragma once

namespace engine {

// Records that the player has switched to another window. Unlike minimising, this does not pause the app.
class WindowFocus {
 public:
  static void Tell(bool hasFocus);  // called by the main loop or a test
  static bool TakeLoss();           // returns true once for each loss, unless the window has the focus again
  // Whether another program reads all keys, while the window keeps the focus. That can be the desktop, as long as the
  // player holds the key for the volume, or a screen locker. After two seconds, it counts as a loss.
  static void TellKeysTaken(bool taken);
  static void IgnoreLosses();  // for automatic players, which continue in the background
};

}  // namespace engine
