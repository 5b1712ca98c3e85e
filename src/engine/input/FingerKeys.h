#pragma once

namespace engine {

// The keys that stand in for fingers on a desktop: one for each lane, and the four arrows.
enum class FingerKey { LeftLane, MiddleLane, RightLane, Up, Down, Left, Right };

struct FingerKeyEvent {
  FingerKey key{};
  bool isDown = false;
  double timestamp = 0;  // ms, on the clock of TouchSource::CurrentTouchTime
};

// A queue of the finger keys' events, each with the moment at which it arrived. TouchDevice fills it, and a song turns
// the events into touches. Events are kept only between Start and Stop. Main thread only.
class FingerKeys {
 public:
  static void Start();
  static void Stop();
  static void Tell(const FingerKeyEvent& event);
  static std::vector<FingerKeyEvent> Take();  // oldest first
};

}  // namespace engine
