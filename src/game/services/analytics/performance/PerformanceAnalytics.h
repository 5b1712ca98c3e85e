#pragma once
#include "game/services/analytics/performance/AnalyticRecordingBucket.h"
#include "game/services/analytics/performance/PerformanceSceneLoading.h"

namespace lumaro {

class IAnalytics;

class IDeltaTimeProvider {
 public:
  virtual ~IDeltaTimeProvider() = default;
  virtual float GetUnscaledDeltaTime() = 0;  // seconds, above 0
};

// Measures the start of the app, the loading of scenes, and the frame rate during play. It sends the events
// "performance.startup", "performance.loading" and "performance.gameplay". The game derives a class from it, which adds
// the game's own attributes and calls its functions.
class PerformanceAnalytics : public Object {
 public:
  void SetDeltaTimeProvider(std::unique_ptr<IDeltaTimeProvider> provider) { deltaTimeProvider = std::move(provider); }

  void AppStartupComplete();
  void SendAppStartupEvent();  // only once

  void StartSceneTransition() { sceneLoading.Start(); }
  void CompleteSceneTransition(const std::string& transitionId) { sceneLoading.Complete(transitionId); }

  virtual void StartSession(std::string sessionName);  // removes all earlier samples
  void Tick();                                         // called in each frame of the session; allocates no memory
  const AnalyticRecordingBucket& FrameRateRecording() const { return frameRates; }
  float GetCurrentAvgFps() const { return frameRates.GetCurrentAverage(); }
  void ReportLoading();  // sends the samples that were not sent yet
  void EndSessionAndReport();

  // The battery's level in percent, and its temperature in degrees Celsius. 0 if unknown.
  struct SensorReadings {
    float batteryLevel = 0, temperature = 0;
  };
  static SensorReadings GetDeviceSensorReadings();

 protected:
  PerformanceAnalytics();
  virtual void SendLoadingPerformance(PerformanceSceneLoading::SceneTransitionSample& sample);
  virtual void SendGamePlayPerformance();
  virtual void AddGameSpecificLoadingPerformanceParameters(DynamicEvent&) {}
  virtual void AddGameSpecificGamePlayPerformanceParameters(DynamicEvent&) {}
  virtual void AddCommonParameters(DynamicEvent& eventStructure) = 0;

 private:
  void SendLoadingTime(const PerformanceSceneLoading::SceneTransitionSample& sample, const char* name, float seconds);

  Inject<IAnalytics> analytics;
  AnalyticRecordingBucket frameRates;
  PerformanceSceneLoading sceneLoading{/*samples=*/2};
  std::unique_ptr<IDeltaTimeProvider> deltaTimeProvider;
  std::string currentSessionName;
  float AppStartupTime = 0;  // in seconds
  bool HaveReportedStartupTime = false;
  std::int64_t InitialMemory = 0;  // in MB
  SensorReadings initialReadings;
};

}  // namespace lumaro
