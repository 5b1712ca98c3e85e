#pragma once
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

class TouchBugDataRecorder;

// For the report on how well touches are timed, and whether more lenient rules would have helped the player. It only
// watches, and only while feature flags ask for it.
class TouchDiagnostics final : public Object {
 public:
  void OnTouchStart(const TouchInput& touch);
  void OnDragUpdate(const TouchInput& touch);
  void OnTouchEnd(const TouchInput& touch);

  // Places on the track are those of the finger.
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
