#pragma once

namespace lumaro {

// Touches of an iPhone. There is no iPhone behind this build: starting does nothing, and the clock stands at 0.
class IOSNativeTouch {
 public:
  // The touch's identity, its phase, x and y as fractions of the screen from the top left, seconds.
  using TouchCallback = Signal<std::int64_t, int, float, float, double>;
  static TouchCallback& OnTouch();  // on the main thread
  static void StartNativeTouch() {}
  static void StopNativeTouch() {}
  static double GetNativeTouchTime() { return 0; }  // seconds
};

}  // namespace lumaro
