#include "game/services/analytics/performance/VantorPerformanceTesting.h"

#include "engine/app/Application.h"
#include "engine/app/SystemInfo.h"
#include "game/app/device/AppContextFeatureFlags.h"
#include "game/app/performance/reports/TcpWriterUtils.h"
#include "game/graphics/Scaling.h"
#include "logic/song/GameSetup.h"

namespace lumaro {

Runner& VantorPerformanceTesting::GetRunner() {
  if (runner) return *runner;
  runner = RunnerComponent::Create(
      {{"version", AppConfig::APP_VERSION},
       {"build", AppConfig::BUILD_NUMBER},
       {"buildName", AppConfig::APP_NAME},
       {"game", "vantor"},
       {"deviceMemory", Concat(SystemInfo::SystemMemorySize())},
       {"environment", AppConfig::EndPointName()},
       {"debug", Concat(Application::IsDebugBuild())},
       {"fullRelease", Concat(AppConfig::FULL_RELEASE)},
       {"targetFrameRate", Concat(Application::TargetFrameRate())},
       {"appLoadCount", Concat(appLoadCount.Value())}},
      /*dontDestroyOnLoad=*/true);
  const CollectorAddress collector = TcpWriterUtils::AddressOf();
  runner->Add(std::make_shared<FrameRateRecorder>(),
              {std::make_shared<FrameRateElasticWriter>(collector, /*outputsAllFrames=*/false)});
  runner->AddTimer({std::make_shared<TimersElasticWriter>(collector)});
  runner->AddCounter({std::make_shared<CounterElasticWriter>(collector)});
  return *runner;
}

void VantorPerformanceTesting::UpdateRunnerData() { GetRunner().GameData["lod"] = scaling->ScalingLevelId(); }

void VantorPerformanceTesting::StartLoad(const std::string& id) {
  if (featureFlags->SendPerformanceTimings()) GetRunner().StartTimer(id);
}

void VantorPerformanceTesting::EndLoad(const std::string& id) {
  if (featureFlags->SendPerformanceTimings()) GetRunner().StopTimer(id);
}

void VantorPerformanceTesting::FlushTimers() {
  if (!featureFlags->SendPerformanceTimings()) return;
  UpdateRunnerData();
  runner->WriteAsync();
}

void VantorPerformanceTesting::AppLoadComplete() { appLoadCount.SetValue(appLoadCount.Value() + 1); }

void VantorPerformanceTesting::StartRecordingGame(
    const logic::GameSetup& setup, const RecorderEventData& customEventData) {
  EndRecordingGame(customEventData);
  if (!setup.BeatMap || !featureFlags->SendGameplayPerformanceTesting()) return;
  recordingGameEvent = Concat("Song-", setup.BeatMap->id, "_", setup.BeatMap->idLabel);
  GetRunner().StartEvent(recordingGameEvent, customEventData);
}

void VantorPerformanceTesting::EndRecordingGame(const RecorderEventData& customEventData) {
  if (recordingGameEvent.empty()) return;
  UpdateRunnerData();
  runner->StopEvent(std::exchange(recordingGameEvent, {}), customEventData);
  runner->WriteAsync();
}

void VantorLoadTimeTracker::StartNewLoad(const std::string& id) {
  EndLoadingTimers(/*flush=*/false);
  StartLoad(id);
  lastLoadTimerId = id;
}

void VantorLoadTimeTracker::EndLoadingTimers(bool flush) { EndLoad(std::exchange(lastLoadTimerId, {}), flush); }

void VantorLoadTimeTracker::EndLoad(const std::string& id, bool flush) {
  if (!id.empty()) performanceTesting->EndLoad(id);
  if (flush) performanceTesting->FlushTimers();
}

}  // namespace lumaro
