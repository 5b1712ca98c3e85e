#pragma once
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

class TouchBugDataRecorder;

// Collects data for the report on the timing of touches. It also checks whether more generous settings would have
// helped the player. It does not change the result, and it only works if its feature flags are enabled.
class TouchDiagnostics final : public Object {
 public:
  void OnTouchStart(const TouchInput& touch);
  void OnTouchOfTrack(const TouchInput& touch);  // while the song plays
  void OnDragUpdate(const TouchInput& touch);
  void OnTouchEnd(const TouchInput& touch);

  // splineProgress is the position of the finger on the track.
  void TapComplete(const TapInteraction& tap, double timeOfComplete);
  void EarlyTap(const Interaction* earliest, double songTime, float splineProgress);
  void MissedTap(const std::vector<Ref<Interaction>>& notesNearby, double songTime, float splineProgress, int lane,
                 bool causedFailure);
  void CouldClaimAdjacentInteraction(const Interaction& adjacent);

 private:
  Inject<logic::FeatureFlags> featureFlags;
  Inject<GameInteractionData> gameInteractionData;
  Inject<GameController> gameController;
  Inject<TouchBugDataRecorder> touchBugDataRecorder{optional};
};

}  // namespace lumaro
