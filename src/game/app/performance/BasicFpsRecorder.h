#pragma once
#include "game/app/IDiUpdater.h"

namespace lumaro {

// Measures the frame rate and counts stutters, in real time. Several stutters in the same period count as one.
class BasicFpsRecorder final : public Object, public IUpdatableBehaviour {
 public:
  // These values define a stutter. With 0 or less a check is off.
  float StutterWarningAtSecs = 1 / 28.0f;  // a frame that takes at least this long
  // A period whose frame rate is lower than this share of the rate before.
  float StutterWarningAtInstabilityPercent = 0.85f;
  float Period = 1;  // seconds

  float Fps() const { return fps; }  // of the last complete period; 0 before that
  int StutterCount() const { return stutterCount; }
  double LastStutteredTime() const { return lastStutteredTime; }     // seconds since the start; -1: there was none
  float LastStutteredLength() const { return lastStutteredLength; }  // seconds
  void Reset();                                                      // starts a new period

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
  double start = 0;  // start of the current period
  double lastFrameTime = 0;
  int frames = 0;  // number of frames in the current period
};

}  // namespace lumaro
