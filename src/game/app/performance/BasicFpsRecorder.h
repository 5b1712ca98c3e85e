#pragma once
#include "game/app/IDiUpdater.h"

namespace lumaro {

// Measures the frame rate and counts stutters, in real time. Stutters within one period count as one.
class BasicFpsRecorder final : public Object, public IUpdatableBehaviour {
 public:
  // What a stutter is. 0 or less turns a test off.
  float StutterWarningAtSecs = 1 / 28.0f;            // a frame that takes at least so long
  float StutterWarningAtInstabilityPercent = 0.85f;  // a period whose rate is below this share of the one before
  float Period = 1;                                  // seconds

  float Fps() const { return fps; }  // of the last finished period; 0 before the first
  int StutterCount() const { return stutterCount; }
  double LastStutteredTime() const { return lastStutteredTime; }     // seconds since the start; -1: never
  float LastStutteredLength() const { return lastStutteredLength; }  // seconds
  void Reset();                                                      // begins a new period

  void OnInjected() override;
  void Update() override;

 private:
  void EndPeriod(double now);
  void ReportStutter(double now, float length);

  Inject<IDiUpdater> updater;
  float fps = 0;
  int stutterCount = 0;
  double lastStutteredTime = -1;
  float lastStutteredLength = 0;
  double start = 0;  // of the current period
  double lastFrameTime = 0;
  int frames = 0;  // in the current period
};

}  // namespace lumaro
