#pragma once

namespace engine {

// The keys that replace fingers on a desktop: one for each lane, and the four arrows.
enum class FingerKey { LeftLane, MiddleLane, RightLane, Up, Down, Left, Right };

struct FingerKeyEvent {
  FingerKey key{};
  bool isDown = false;
  double timestamp = 0;  // ms, in the time of TouchSource::CurrentTouchTime
};

// A queue of the finger keys' events, each with its time. TouchDevice fills it, and a song turns the events into
// touches. Events are only kept between Start and Stop. Use it on the main thread only.
class FingerKeys {
 public:
  static void Start();
  static void Stop();
  static void Tell(const FingerKeyEvent& event);
  static std::vector<FingerKeyEvent> Take();  // oldest first
};

}  // namespace engine
