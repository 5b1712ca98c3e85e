#pragma once

namespace lumaro {

// Sets the engine's frame rate. It can also ask the display for the best refresh rate first.
struct DeviceScreenRefreshRate {
  // With callNativeRefreshRate, the game uses the rate that the display has selected, if it has selected one.
  static void SetTargetRefreshRate(int targetRate, bool callNativeRefreshRate);
};

}  // namespace lumaro
