#pragma once
#include "game/rhythmgame/beatmap/RhythmGameDataChangeNotifier.h"
#include "game/rhythmgame/beatmap/RhythmGameTweakables.h"
#include "game/rhythmgame/track/IRhythmGameTrack.h"
#include "game/rhythmgame/visuals/track/TrackViewBendy.h"

namespace lumaro {

class GameInteractionData;
class RhythmGameTrackSkinProvider;
struct GameControllerStateChangedEvent;

// The track of a song. It is calculated again for each beatmap, and folds away after the last note. It also returns the
// position of touches on the track.
class TrackViewBendyRhythmGame final
    : public Component,
      public IRhythmGameTrack,
      public IRhythmGameDataChangeListener,
      public IRhythmGameTweakablesChangeListener {
 public:
  void Tick(double songTime) override;
  TrackTouchResults GetTouchOnTrack(Vec3 screenPosition) override;
  IRhythmGameLanesFeedback* LanesFeedback() override;

  void OnInjected() override;
  void OnUpdate() override;
  void RhythmGameDataChanged(TrackSplineData* trackSplineData, TrackSplineBeatmapData* trackSplineBeatmapData,
                             BeatmapInstance* beatmapInstance) override;
  void RhythmGameTweakablesChanged(RhythmGameTweakables& tweakables) override;

 private:
  void OnStateChanged(const GameControllerStateChangedEvent& event);

  Inject<RhythmGameTrackSkinProvider> trackSkinProvider{optional};
  Inject<RhythmGameTweakables> rhythmGameTweakables;
  Inject<RhythmGameAsset> rhythmGameAsset;
  Inject<RhythmGameDataChangeNotifier> rhythmGameDataChangeNotifier;
  Inject<GameInteractionData> gameInteractionData;
  Inject<EventBus> eventBus{optional};

  Ref<TrackViewBendy> bendySkin;
  Ref<SceneObject> visualRoot;
  Ref<TrackSplineData> trackSplineData;
  bool processingEnabled = true, isOver = false;
  float foldedAway = 0;  // the progress, from 0 to 1

 public:
  using Authored = Fields<Component, &TrackViewBendyRhythmGame::bendySkin, &TrackViewBendyRhythmGame::visualRoot>;
};

}  // namespace lumaro
