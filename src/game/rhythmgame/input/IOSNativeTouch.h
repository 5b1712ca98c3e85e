#pragma once

namespace lumaro {

// The touches of an iPhone. There is no version for iPhones yet, so these functions do nothing.
class IOSNativeTouch {
 public:
  // The id of the touch, its phase, x and y as fractions of the screen from the top left, and the time in seconds.
  using TouchCallback = Signal<std::int64_t, int, float, float, double>;
  static TouchCallback& OnTouch();  // fired on the main thread
  static void StartNativeTouch() {}
  static void StopNativeTouch() {}
  static double GetNativeTouchTime() { return 0; }  // seconds
};

}  // namespace lumaro
