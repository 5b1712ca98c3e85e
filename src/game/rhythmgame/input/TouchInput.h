#pragma once
#include "core/geometry/Vec.h"
#include "core/objects/New.h"

namespace lumaro {

// What one finger does. There is one object for each finger id, used again for all its touches, so it may be kept.
// Positions are pixels of the engine's screen from the bottom left.
struct TouchInput final : Object {
  explicit TouchInput(int fingerId) : FingerId(fingerId) {}

  const int FingerId;
  bool Active = false;   // from the start of a touch to its end
  bool Handled = false;  // somebody has taken the touch
  bool StartedOnUI = false;
  DateTime StartTime;
  Vec3 StartPosition;
  Vec3 LastPosition;
  Vec3 LastDelta;                  // from the position before
  double LastSystemTime = 0;       // seconds, on the clock of the touches' source
  double LastSystemTimeDelta = 0;  // seconds: how old the touch was when the game saw it

  TimeSpan ActiveTime() const;
  void Activate(Vec3 position, double timestamp, double timestampDelta);
  void Update(Vec3 position, double timestamp, double timestampDelta);
  void End(Vec3 position, double timestamp, double timestampDelta) { Update(position, timestamp, timestampDelta); }
  void Reset();
  std::string ToString() const;
};

}  // namespace lumaro
