#pragma once
#include "engine/app/EnginePlayerPrefsStorage.h"
#include "game/app/performance/recording/Runner.h"
#include "game/config/PlayerPrefKeyItem.h"
#include "logic/RuleRecords.h"

namespace lumaro {

class AppContextFeatureFlags;
class Scaling;

// Reports load times and the frame rates of songs to the developers. The configuration switches each part on. The
// reports are sent to the collector that the build defines. Without one, no data leaves the device.
class VantorPerformanceTesting final : public Object {
 public:
  void StartLoad(const std::string& id);
  void EndLoad(const std::string& id);
  void FlushTimers();      // sends them
  void AppLoadComplete();  // counts the starts of this installation

  void StartRecordingGame(const logic::GameSetup& setup, const RecorderEventData& customEventData);
  void EndRecordingGame(const RecorderEventData& customEventData);

 private:
  lumaro::Runner& GetRunner();
  void UpdateRunnerData();

  Inject<AppContextFeatureFlags> featureFlags;
  Inject<Scaling> scaling;
  PlayerPrefKeyItem<int> appLoadCount{New<EnginePlayerPrefsStorage>(), "Debug_AppLoadCount", 0};
  Ref<Runner> runner;              // created when it is first needed
  std::string recordingGameEvent;  // empty if no song is being recorded
};

// Measures the steps of a load, one after the other.
class VantorLoadTimeTracker final : public Object {
 public:
  void StartNewLoad(const std::string& id);  // ends the previous load
  void EndLoadingTimers(bool flush);
  void StartLoad(const std::string& id) { performanceTesting->StartLoad(id); }  // runs in parallel to the other load
  void EndLoad(const std::string& id, bool flush);
  void AppLoadComplete() { performanceTesting->AppLoadComplete(); }

 private:
  Inject<VantorPerformanceTesting> performanceTesting;
  std::string lastLoadTimerId;
};

}  // namespace lumaro
