#pragma once
#include "game/services/analytics/performance/AnalyticRecordingBucket.h"
#include "game/services/analytics/performance/PerformanceSceneLoading.h"

namespace lumaro {

class Analytics;

class IDeltaTimeProvider {
 public:
  virtual ~IDeltaTimeProvider() = default;
  virtual float GetUnscaledDeltaTime() = 0;  // seconds, above 0
};

// Reports how fast the app starts, how long its scenes take to load, and how smoothly it is played: the events
// "performance.startup", "performance.loading" and "performance.gameplay". A game derives from it, adds what its own
// events should say, and calls it at the right moments.
class PerformanceAnalytics : public Object {
 public:
  void SetDeltaTimeProvider(std::unique_ptr<IDeltaTimeProvider> provider) { deltaTimeProvider = std::move(provider); }

  void AppStartupComplete();
  void SendAppStartupEvent();  // once

  void StartSceneTransition() { sceneLoading.Start(); }
  void CompleteSceneTransition(const std::string& transitionId) { sceneLoading.Complete(transitionId); }

  void StartSession(std::string sessionName);  // forgets all before it
  void Tick();                                 // one frame of the session; allocates nothing
  float GetCurrentAvgFps() const { return FrameRateRecording.GetCurrentAverage(); }
  void ReportLoading();  // what has not been reported yet
  void EndSessionAndReport();

  // What the battery tells, in percent and degrees Celsius. 0 where it is unknown.
  struct SensorReadings {
    float batteryLevel = 0, temperature = 0;
  };
  static SensorReadings GetDeviceSensorReadings();

 protected:
  PerformanceAnalytics();
  virtual void AddGameSpecificLoadingPerformanceParameters(DynamicEvent&) {}
  virtual void AddGameSpecificGamePlayPerformanceParameters(DynamicEvent&) {}
  virtual void AddCommonParameters(DynamicEvent& eventStructure) = 0;

 private:
  void SendLoadingPerformance(PerformanceSceneLoading::SceneTransitionSample& sample);
  void SendLoadingTime(const PerformanceSceneLoading::SceneTransitionSample& sample, const char* name, float seconds);
  void SendGamePlayPerformance();

  Inject<Analytics> analytics;
  AnalyticRecordingBucket FrameRateRecording;
  PerformanceSceneLoading sceneLoading{/*samples=*/2};
  std::unique_ptr<IDeltaTimeProvider> deltaTimeProvider;
  std::string currentSessionName;
  float AppStartupTime = 0;  // seconds
  bool HaveReportedStartupTime = false;
  std::int64_t InitialMemory = 0;  // MB
  SensorReadings initialReadings;
};

}  // namespace lumaro
