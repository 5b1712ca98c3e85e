#include "game/rhythmgame/visuals/TimeBasedTweener.h"

namespace lumaro {

void TimeBasedTweener::Tween(double from, float duration, EaseKind ease, eTimeType type) {
  startTime = lastTime = from;
  endTime = from + duration;
  progress = value = startValue = 0;
  endValue = 1;
  easeType = ease;
  timeType = type;
  active = true;
}

void TimeBasedTweener::TweenForSystemTime(float from, float to, float duration, EaseKind ease) {
  Tween(0, duration, ease, eTimeType::SystemTime);
  startValue = from;
  endValue = to;
}

void TimeBasedTweener::Tick(double time) {
  if (!active) return;
  if (timeType == eTimeType::SystemTime) time = lastTime + FrameClock::Current().DeltaTime();
  lastTime = time;
  progress =
      endTime > startTime ? std::clamp(static_cast<float>((time - startTime) / (endTime - startTime)), 0.0f, 1.0f) : 1;
  value = startValue + Evaluate(easeType, progress, 1) * (endValue - startValue);
  changeListener.TimeBasedTweenerChanged(*this, progress, value);
  if (time < endTime) return;
  active = false;
  changeListener.TimeBasedTweenerComplete(*this);
}

}  // namespace lumaro
