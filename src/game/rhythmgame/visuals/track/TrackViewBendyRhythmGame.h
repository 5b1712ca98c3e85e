#pragma once
#include "game/rhythmgame/beatmap/RhythmGameDataChangeNotifier.h"
#include "game/rhythmgame/beatmap/RhythmGameTweakables.h"
#include "game/rhythmgame/play/IRhythmGameTrack.h"
#include "game/rhythmgame/visuals/track/TrackViewBendy.h"

namespace lumaro {

class GameInteractionData;
class RhythmGameTrackSkinProvider;

// The track of a song. It is calculated again for each beatmap. It also returns the position of touches on the track.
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
  Inject<RhythmGameTrackSkinProvider> trackSkinProvider{optional};
  Inject<RhythmGameTweakables> rhythmGameTweakables;
  Inject<RhythmGameAsset> rhythmGameAsset;
  Inject<RhythmGameDataChangeNotifier> rhythmGameDataChangeNotifier;
  Inject<GameInteractionData> gameInteractionData;

  Ref<TrackViewBendy> bendySkin;
  Ref<SceneObject> visualRoot;
  Ref<TrackSplineData> trackSplineData;
  bool processingEnabled = true;

 public:
  using Authored = Fields<Component, &TrackViewBendyRhythmGame::bendySkin, &TrackViewBendyRhythmGame::visualRoot>;
};

}  // namespace lumaro
