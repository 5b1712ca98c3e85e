#pragma once

namespace engine {

// Records that the player has switched to another window. Unlike minimising, this does not pause the app.
class WindowFocus {
 public:
  static void Tell(bool hasFocus);  // called by the main loop or a test
  static bool TakeLoss();           // returns true once for each loss, unless the window has the focus again
  // Another program reads all keys. For up to two seconds, that is a key of the desktop, such as the one for the
  // volume. After that it counts as a loss, because screen lockers leave the focus where it is.
  static void TellKeysTaken(bool taken);
  static void IgnoreLosses();  // for automatic players, which continue in the background
};

}  // namespace engine
