#pragma once
#include "core/math/Vec.h"
#include "core/objects/New.h"

namespace lumaro {

// The state of one finger. There is one object for each finger id. It is reused for all touches of that finger, so
// other code can store it. Positions are pixels of the engine's screen, from the bottom left.
struct TouchInput final : Object {
  explicit TouchInput(int fingerId) : FingerId(fingerId) {}

  const int FingerId;
  bool Active = false;   // true from the start to the end of a touch
  bool Handled = false;  // true if some code has used the touch
  bool StartedOnUI = false;
  DateTime StartTime;
  Vec3 StartPosition;
  Vec3 LastPosition;
  Vec3 LastDelta;                  // the last movement
  double LastSystemTime = 0;       // seconds, on the clock of the input implementation
  double LastSystemTimeDelta = 0;  // seconds between the touch and its arrival in the game

  TimeSpan ActiveTime() const;
  void Activate(Vec3 position, double timestamp, double timestampDelta);
  void Update(Vec3 position, double timestamp, double timestampDelta);
  void End(Vec3 position, double timestamp, double timestampDelta) { Update(position, timestamp, timestampDelta); }
  void Reset();
  std::string ToString() const;
};

}  // namespace lumaro
