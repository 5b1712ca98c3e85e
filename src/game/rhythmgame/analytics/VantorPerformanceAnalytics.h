#pragma once
#include "game/app/IDiUpdater.h"
#include "game/services/analytics/performance/PerformanceAnalytics.h"
#include "logic/RuleRecords.h"

namespace lumaro {

class BasicFpsRecorder;
class CpuFrequencyReader;
class GameBenchRecorder;
class MusicPlayerPlaybackTime;
struct Performance_AppStateChangedEvent;

// Reports the duration of the start and of each load. For songs, it also reports frame rates, stutters and the
// processor's frequency.
class VantorPerformanceAnalytics final : public PerformanceAnalytics, public IUpdatableBehaviour {
 public:
  bool TrackPerformanceAnalytics() const;
  void StartRecordingGame(Ref<logic::GameSetup> setup);
  void EndRecordingGame();  // also sends the report

  void StartRecordingCpuFreq();
  void StopRecordingCpuFreq();
  int HighestMhz() const { return highestMhz; }  // from the kernel; 0: unknown
  int HighestMaxMhz() const { return highestMaxMhz; }

  int FpsStutterCountSinceRhythmGameStart() const;
  int AudioStutterCountAtGameStartSinceRhythmGameStart() const;

  void Update() override;
  void OnInjected() override;

 private:
  void OnAppStateChanged(const Performance_AppStateChangedEvent& changedEvent);
  void TimeTransition(const char* transitionId);
  void Mark(std::string identifier);
  void UpdateCpuFreqRecord();
  void AddCommonParameters(DynamicEvent& eventStructure) override;

  Inject<IDiUpdater> updater;
  Inject<Signal<Performance_AppStateChangedEvent>> appStateChanged;
  Inject<BasicFpsRecorder> fpsRecorder;
  Inject<MusicPlayerPlaybackTime> musicPlayerPlaybackTime;
  Inject<CpuFrequencyReader> cpuFrequencyReader;
  Inject<GameBenchRecorder> gameBenchRecorder;

  Ref<logic::GameSetup> gameSetup;  // null outside a song
  bool isRecordingFps = false, isRecordingCpu = false;
  bool startedStateBefore = false;
  std::string currentAppStateTransitionId;  // empty: no load is being measured
  std::string activeMarker;                 // the marker in the benchmarking tool
  int fpsStutterCountAtGameStart = 0, audioStutterCountAtGameStart = 0;
  int highestMhz = 0, highestMaxMhz = 0;
};

}  // namespace lumaro
