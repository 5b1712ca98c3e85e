#pragma once

namespace lumaro {

// Sets the engine's frame rate, and can first ask the display for the refresh rate that fits it best.
struct DeviceScreenRefreshRate {
  // With callNativeRefreshRate the game runs at the rate that the display chose, if it chose one.
  static void SetTargetRefreshRate(int targetRate, bool callNativeRefreshRate);
};

}  // namespace lumaro
