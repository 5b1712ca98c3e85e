#include "game/app/performance/recording/TimerRecorder.h"

#include "core/time/FrameClock.h"

namespace lumaro {

void TimerRecorder::Start(const std::string& eventName, const RecorderEventData& customEventData) {
  auto& timer = GetBucket<TimerBucket>(eventName, customEventData);
  timer.startedAt = FrameClock::Current().RealtimeSinceStartup();
  timer.isRunning = true;
}

// If the timer is not running, this records its last time again.
void TimerRecorder::Stop(const std::string& eventName, const RecorderEventData& customEventData) {
  auto& timer = GetBucket<TimerBucket>(eventName, customEventData);
  if (std::exchange(timer.isRunning, false))
    timer.elapsed = FrameClock::Current().RealtimeSinceStartup() - timer.startedAt;
  const double elapsedMs = timer.elapsed * 1000;
  timer.TotalMs += elapsedMs;
  timer.MaxMs = std::max(timer.MaxMs, elapsedMs);
  ++timer.Count;
  AddData(timer, customEventData);
}

void TimerRecorder::SetCount(const std::string& eventName, int count, const RecorderEventData& customEventData) {
  GetBucket<TimerBucket>(eventName, customEventData).Count = count;
}

void CountRecorder::Add(const std::string& eventName, int count, const RecorderEventData& customEventData) {
  GetBucket<CountBucket>(eventName, customEventData).Count += count;
}

void CountRecorder::SetCount(const std::string& eventName, int count, const RecorderEventData& customEventData) {
  GetBucket<CountBucket>(eventName, customEventData).Count = count;
}

}  // namespace lumaro
