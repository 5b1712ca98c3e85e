#pragma once
#include "game/app/performance/recording/Runner.h"
#include "logic/RuleRecords.h"

namespace lumaro {

class AppContextFeatureFlags;
class DeviceSettings;
class Scaling;

// Sends the developers load times and the frame rates of whole songs, each where the configuration asks for it. Reports
// go to the collector that the build names; without one nothing leaves the device.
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
  Inject<DeviceSettings> deviceSettings;
  Inject<Scaling> scaling;
  Ref<Runner> runner;              // made when it is first needed
  std::string recordingGameEvent;  // empty: no song is recorded
};

// Times the steps of a load, one after the other.
class VantorLoadTimeTracker final : public Object {
 public:
  void StartNewLoad(const std::string& id);  // ends the load before it
  void EndLoadingTimers(bool flush);
  void StartLoad(const std::string& id) { performanceTesting->StartLoad(id); }  // beside it
  void EndLoad(const std::string& id, bool flush);
  void AppLoadComplete() { performanceTesting->AppLoadComplete(); }

 private:
  Inject<VantorPerformanceTesting> performanceTesting;
  std::string lastLoadTimerId;
};

}  // namespace lumaro
