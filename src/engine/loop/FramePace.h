#pragma once
#include "core/objects/Static.h"
#include "core/time/FrameClock.h"

namespace engine {

// Loading does a piece of its work in each frame. While it hurries, frames follow each other almost without a pause,
// and only the pictures keep the frame rate.
class FramePace {
 public:
  static void Hurry() { *until = FrameClock::Current().RealtimeSinceStartup() + kLongestHurry; }
  static void StopHurrying() { *until = 0; }
  static bool Hurries(double now) { return now < *until; }

 private:
  // In seconds. It ends by itself, in case that loading waits for the player or the network.
  static constexpr double kLongestHurry = 3;
  inline static Static<double> until;
};

}  // namespace engine
