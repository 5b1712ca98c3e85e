/*
 * Update measures each frame's length and counts frames, and at the end of a period their number
 * gives the rate, which is compared with the previous one.
 */
#include "game/app/performance/BasicFpsRecorder.h"

#include "core/time/FrameClock.h"

namespace lumaro {

void BasicFpsRecorder::OnInjected() {
  updater->AddUpdatable(this);
  Reset();
}

void BasicFpsRecorder::Reset() {
  start = FrameClock::Current().RealtimeSinceStartup();
  lastFrameTime = start;
  frames = 0;
}

void BasicFpsRecorder::Update() {
  const double now = FrameClock::Current().RealtimeSinceStartup();
  const auto gap = static_cast<float>(now - lastFrameTime);
  if (StutterWarningAtSecs > 0 && gap >= StutterWarningAtSecs) ReportStutter(now, gap);
  ++frames;
  if (now >= start + Period) EndPeriod(now);
  lastFrameTime = now;
}

void BasicFpsRecorder::EndPeriod(double now) {
  const float previous = std::exchange(fps, static_cast<float>(frames / (now - start)));
  // A fall from 60 to 48 gives 0.8, below 0.85, and is reported with a length of 1/48 second.
  if (fps > 0 && previous > 0 && fps / previous < StutterWarningAtInstabilityPercent) ReportStutter(now, 1 / fps);
  start = now;
  frames = 0;
}

void BasicFpsRecorder::ReportStutter(double now, float length) {
  // Keeps the longest length but not the new time, so further stutters do not prolong the wait.
  if (now - lastStutteredTime < Period) {
    lastStutteredLength = std::max(lastStutteredLength, length);
    return;
  }
  lastStutteredTime = now;
  lastStutteredLength = length;
  ++stutterCount;
}

}  // namespace lumaro
