#pragma once
#include <unordered_set>

#include "logic/profile/SongEvents.h"
#include "model/config/analytics.fwd.h"

namespace lumaro::logic {
class FeatureFlags;
}

namespace lumaro {

class Interaction;
struct TouchInput;

// Records the timing of touches during a song and reports it at the end. It is only bound if its feature flag is
// enabled.
class TouchBugDataRecorder final : public Object, public IDiDestroyedHandler {
 public:
  struct TouchBugLogData {
    std::vector<double> touchStartSystemTimeOffsets;  // seconds between the touch and its arrival in the game
    std::vector<double> touchSystemTimeOffsets;       // the same for all events of a touch
    // by how many seconds the exact touch time improved the result of a tap
    std::vector<double> touchOffsetDeltaFromPerfect;
    std::unordered_set<int> TouchWouldHaveConsumedAdjacentInteraction;  // the ids of notes
    int TapMisses = 0;                                                  // taps below a note
    int TapMissesThatCausedFailure = 0;
  };

  void OnTouchStart(const TouchInput& touch);
  void OnDragUpdate(const TouchInput& touch);
  void OnTouchEnd(const TouchInput& touch);
  void TapComplete(double offsetDeltaFromPerfect);
  void TapMiss(bool causedFailure);
  void SingleTouchCouldClaimAdjacentInteraction(const Interaction& interaction);

  Ptr<config::TouchBugsAnalyticsData> GenerateAnalyticsData() const;
  void StartRecording() { data = {}; }
  void EndRecording() { LogData(); }
  void LogData() const;

  void OnInjected() override;
  void OnDiDestroyed() override { Dispose(); }
  void Dispose();

 private:
  void OnRhythmGameStarted(const logic::RhythmGameStartedEvent&) { StartRecording(); }
  void OnRhythmGameEnded(const logic::RhythmGameEndedEvent&) { EndRecording(); }

  Inject<logic::FeatureFlags> featureFlags;
  Inject<Signal<logic::RhythmGameStartedEvent>> rhythmGameStarted;
  Inject<Signal<logic::RhythmGameEndedEvent>> rhythmGameEnded;
  TouchBugLogData data;
};

}  // namespace lumaro
