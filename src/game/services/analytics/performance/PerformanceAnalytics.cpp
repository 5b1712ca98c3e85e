#include "game/services/analytics/performance/PerformanceAnalytics.h"

#include "engine/app/EngineClock.h"
#include "engine/app/PlatformServices.h"
#include "engine/render/Screen.h"
#include "game/services/analytics/Analytics.h"

namespace lumaro {

namespace {

constexpr float kRefreshRateOfMostScreens = 60;

// Returns at least the time of one screen refresh, so that the frame rate can always be computed.
class DefaultDeltaTimeProvider final : public IDeltaTimeProvider {
 public:
  float GetUnscaledDeltaTime() override {
    const EngineClock& clock = EngineClock::Current();
    const float rate = Screen::RefreshRate() > 0 ? Screen::RefreshRate() : kRefreshRateOfMostScreens;
    return std::max(std::min(clock.UnscaledDeltaTime(), clock.maximumDeltaTime), 1 / rate);
  }
};

}  // namespace

PerformanceAnalytics::PerformanceAnalytics()
    : frameRates({10, 15, 20, 22, 24, 26, 28, 30, 32, 35, 40, 50, 58},
                 {"num_samples_fps", "min_fps", "max_fps", "average_fps", "bucket_fps_"}),
      deltaTimeProvider(std::make_unique<DefaultDeltaTimeProvider>()) {}

void PerformanceAnalytics::AppStartupComplete() {
  AppStartupTime = static_cast<float>(FrameClock::Current().RealtimeSinceStartup());
}

void PerformanceAnalytics::SendAppStartupEvent() {
  if (std::exchange(HaveReportedStartupTime, true)) return;
  DynamicEvent event("performance.startup");
  AddCommonParameters(event);
  analytics->TrackEvent(event.Add("startup_duration", AppStartupTime));
}

void PerformanceAnalytics::StartSession(std::string sessionName) {
  currentSessionName = std::move(sessionName);
  frameRates.Reset();
  sceneLoading.Clear();
  InitialMemory = PerformanceSceneLoading::GetReservedMemory();
  initialReadings = GetDeviceSensorReadings();
}

void PerformanceAnalytics::Tick() { frameRates.Record(1 / deltaTimeProvider->GetUnscaledDeltaTime()); }

PerformanceAnalytics::SensorReadings PerformanceAnalytics::GetDeviceSensorReadings() {
  SensorReadings now;
  PlatformServices::Current().power->Sensors(now.batteryLevel, now.temperature);
  return now;
}

void PerformanceAnalytics::ReportLoading() {
  for (auto& [id, sample] : sceneLoading.Samples()) SendLoadingPerformance(sample);
}

void PerformanceAnalytics::EndSessionAndReport() {
  ReportLoading();
  SendGamePlayPerformance();
}

void PerformanceAnalytics::SendLoadingPerformance(PerformanceSceneLoading::SceneTransitionSample& sample) {
  if (sample.FirstDuration && !std::exchange(sample.HaveReportedFirstTime, true))
    SendLoadingTime(sample, "loading_transition_first_duration", *sample.FirstDuration);
  const bool isAverageKnown = sample.SamplesCount >= sceneLoading.MaxSamples;
  if (isAverageKnown && !std::exchange(sample.HaveReportedAverage, true))
    SendLoadingTime(
        sample, "loading_transition_average_duration", sample.TotalDuration / static_cast<float>(sample.SamplesCount));
}

void PerformanceAnalytics::SendLoadingTime(
    const PerformanceSceneLoading::SceneTransitionSample& sample, const char* name, float seconds) {
  DynamicEvent event("performance.loading");
  event.Add("loading_transition_id", sample.Name).Add(name, seconds);
  event.Add("min_memory_usage", sample.StartingMemory).Add("max_memory_usage", sample.EndingMemory);
  AddGameSpecificLoadingPerformanceParameters(event);
  AddCommonParameters(event);
  analytics->TrackEvent(event);
}

void PerformanceAnalytics::SendGamePlayPerformance() {
  DynamicEvent event("performance.gameplay");
  if (!currentSessionName.empty()) event.Add("performance_sample_id", currentSessionName);
  frameRates.AddAnalyticParameters(event);
  const SensorReadings now = GetDeviceSensorReadings();
  event.Add("initial_battery", initialReadings.batteryLevel).Add("final_battery", now.batteryLevel);
  event.Add("initial_temperature", initialReadings.temperature).Add("final_temperature", now.temperature);
  event.Add("min_memory_usage", static_cast<float>(InitialMemory));
  event.Add("max_memory_usage", PerformanceSceneLoading::GetReservedMemory());
  AddGameSpecificGamePlayPerformanceParameters(event);
  AddCommonParameters(event);
  analytics->TrackEvent(event);
}

}  // namespace lumaro
