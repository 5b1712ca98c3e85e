#pragma once
#include "core/objects/Static.h"
#include "core/time/FrameClock.h"

namespace engine {

// Loading does a piece of its work in each frame. While it hurries, frames follow each other almost without a pause,
// and only the pictures keep the frame rate.
class FramePace {
 public:
  // Ends by itself, in case that loading waits for the player or the network.
  static void HurryFor(double seconds) { *until = FrameClock::Current().RealtimeSinceStartup() + seconds; }
  static void StopHurrying() { *until = 0; }
  static bool Hurries(double now) { return now < *until; }

 private:
  inline static Static<double> until;
};

}  // namespace engine
