#pragma once
#include "engine/input/FingerKeys.h"

namespace engine {

// Passes the window's touches to TouchSource: fingers on a touch screen, and the left mouse button as one more finger.
// On X11, a press of the mouse or a key gets the time when it happened. Other window systems do not tell it, and a
// touch gets its time on arrival.
class TouchDevice {
 public:
  static void Open();  // call this when the window has opened, on the thread that reads its events
  static void Close();
  static bool IsTouchedByFingers();  // true if the last touch came from a touch screen
  static void ActAsTouchScreen();    // for code that creates touches without a window
  // What stands on the key with the player's keyboard layout: on a French keyboard, the left lane's key is "Q".
  static std::string NameOf(FingerKey key);
  // For when the window loses the focus: the system then no longer reports when fingers leave.
  static void CancelAll();
};

}  // namespace engine
