#pragma once
#include <unordered_set>

#include "logic/song/SongEvents.h"

namespace lumaro::logic {
class FeatureFlags;
}

namespace lumaro {

class Interaction;
struct TouchInput;

// How well touches were timed during one song, for the report at its end. Bound only where the feature flag asks for
// it.
class TouchBugDataRecorder final : public Object, public IDiDestroyedHandler {
 public:
  struct TouchBugLogData {
    std::vector<double> touchStartSystemTimeOffsets;  // seconds: how old each touch was when the game saw it
    std::vector<double> touchSystemTimeOffsets;       // the same for every start, drag and end
    // seconds that the touch's own time brought a tap nearer to perfect
    std::vector<double> touchOffsetDeltaFromPerfect;
    std::unordered_set<int> TouchWouldHaveConsumedAdjacentInteraction;  // ids of notes
    int TapMisses = 0;                                                  // landed below a note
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
