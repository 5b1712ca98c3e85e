#pragma once
#include "engine/tween/Ease.h"

namespace lumaro {

class TimeBasedTweener;

// A listener with several tweeners can compare their addresses.
class ITimeBasedTweenerChangeListener {
 public:
  virtual void TimeBasedTweenerChanged(TimeBasedTweener& tweener, float progress, float value) = 0;
  virtual void TimeBasedTweenerComplete(TimeBasedTweener& tweener) = 0;

 protected:
  ~ITimeBasedTweenerChangeListener() = default;
};

// Animates a value with the time of the song or with real time. With the song's time, the value stops and rewinds
// together with the music. The tweener is a member of its listener, which must call Tick.
class TimeBasedTweener final {
 public:
  enum class eTimeType { SuppliedTime, SystemTime };

  explicit TimeBasedTweener(ITimeBasedTweenerChangeListener& changeListener) : changeListener(changeListener) {}

  void Tween(double startTime, float duration, EaseKind easeType, eTimeType timeType);  // from 0 to 1
  void TweenForSystemTime(float from, float to, float duration, EaseKind easeType);
  void Tick(double time);
  void Reset() { active = false; }

  void SetTimeType(eTimeType type) { timeType = type; }  // a running animation continues with its current value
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
