#pragma once

namespace engine {

// Feeds the touch source from the window: fingers on a touch screen, and the left mouse button as one finger more.
// Each touch is stamped at the moment it arrives, since the window system's own times are lost on the way.
class TouchDevice {
 public:
  static void Open();  // once the window stands, on the thread that reads its events
  static void Close();
  static bool IsTouchedByFingers();  // the last touch came from a screen, where there is room for two thumbs
  static void ActAsTouchScreen();    // for whoever makes touches without a window
  static void CancelAll();           // the window has lost the player's attention: nobody tells when the fingers leave
};

}  // namespace engine
