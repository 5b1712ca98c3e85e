#pragma once
#include "game/app/IDiUpdater.h"
#include "game/rhythmgame/surroundings/visualizer/VisualizerAction.h"

namespace lumaro::logic {
class GameSetup;
}

namespace lumaro {

class DeveloperSettings;
class MusicPlayerPlaybackTime;
class PerformanceMonitor;
struct GameControllerStateChangedEvent;

// Warns authors of beatmaps if there are too many effects at the same time. It measures how much of the screen the
// running effects cover. It shows a maximum for one second.
class VisualizerIntensityMonitor final : public Object, public ILateUpdatableBehaviour {
 public:
  static constexpr int OrangeIntensity = 15, RedIntensity = 50;
  void StartMonitoring(VisualizerAction& action) { monitoringVisualizers.push_back(&action); }
  void StopMonitoring(VisualizerAction& action) { std::erase(monitoringVisualizers, &action); }
  void LateUpdate() override;
  // The text for the performance monitor. It is empty if there is no problem.
  const std::string& Report() const { return report; }

  void OnInjected() override;

 private:
  void UpdateReport(int intensity);
  void OnGameControllerStateChangedEvent(const GameControllerStateChangedEvent& event);

  Inject<DeveloperSettings> developerSettings;
  Inject<IDiLateUpdater> lateUpdater;
  Inject<MusicPlayerPlaybackTime> musicPlayerPlaybackTime;
  Inject<PerformanceMonitor> performanceMonitor;
  Inject<core::EventBus> eventBus;
  Inject<logic::GameSetup> gameSetup;

  std::vector<Ref<VisualizerAction>> monitoringVisualizers;
  std::string report;
  int peakIntensity = 0, highestPeakIntensity = 0;
  double peakIntensityExpTime = 0;  // seconds
  float highestPeakIntensityMusicTime = 0;
};

}  // namespace lumaro
