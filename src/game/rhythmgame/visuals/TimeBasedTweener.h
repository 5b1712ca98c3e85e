#pragma once
#include "engine/tween/Ease.h"

namespace lumaro {

class TimeBasedTweener;

// One listener may have several tweeners: it tells them apart by their address.
class ITimeBasedTweenerChangeListener {
 public:
  virtual void TimeBasedTweenerChanged(TimeBasedTweener& tweener, float progress, float value) = 0;
  virtual void TimeBasedTweenerComplete(TimeBasedTweener& tweener) = 0;

 protected:
  ~ITimeBasedTweenerChangeListener() = default;
};

// Moves one value by the song's time, so that it stands still and goes back with the music, or by the frame's.
// A member of its listener, which ticks it.
class TimeBasedTweener final {
 public:
  enum class eTimeType { SuppliedTime, SystemTime };

  explicit TimeBasedTweener(ITimeBasedTweenerChangeListener& changeListener) : changeListener(changeListener) {}

  void Tween(double startTime, float duration, EaseKind easeType, eTimeType timeType);  // from 0 to 1
  void TweenForSystemTime(float from, float to, float duration, EaseKind easeType);
  void Tick(double time);
  void Reset() { active = false; }

  void SetTimeType(eTimeType type) { timeType = type; }  // a running one goes on from where it is
  float Progress() const { return progress; }
  float Value() const { return value; }
  bool Active() const { return active; }

 private:
  ITimeBasedTweenerChangeListener& changeListener;
  double startTime = 0, endTime = 0, lastTime = 0;
  float progress = 0, value = 0, startValue = 0, endValue = 1;
  bool active = false;
  EaseKind easeType = EaseKind::Linear;
  eTimeType timeType = eTimeType::SuppliedTime;
};

}  // namespace lumaro
