#pragma once
#include "logic/RuleRecords.h"

namespace lumaro {

namespace logic {
class VexorPlayerData;
}
class VantorPerformanceAnalytics;
class VantorPerformanceTesting;
class VantorSessionAnalytics;
struct GameControllerStateChangedEvent;

// Measures the performance during a song, from its first note to its results. While the song loads, it measures the
// processor's frequency.
class RhythmGamePerformanceTracker final : public Object, public IDiDestroyedHandler {
 public:
  void OnInjected() override;
  void OnDiDestroyed() override;

 private:
  void OnGameControllerStateChangedEvent(const GameControllerStateChangedEvent& event);
  void StartRecording();
  void EndRecording();

  Inject<EventBus> eventBus;
  Inject<logic::GameSetup> gameSetup;
  Inject<VantorPerformanceAnalytics> performanceAnalytics;
  Inject<VantorPerformanceTesting> performanceTesting;
  Inject<VantorSessionAnalytics> sessionAnalytics;
  Inject<logic::VexorPlayerData> playerData;
  bool startedRecording = false, endedRecording = false;
};

}  // namespace lumaro
