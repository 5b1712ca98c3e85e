#pragma once
#include "engine/scene/SceneObject.h"
#include "game/rhythmgame/beatmap/RhythmGameDataChangeNotifier.h"

namespace lumaro {

class GameCanvas;

// Places three markers of the UI at the heights on screen where the edge of the tutorial overlay meets the 3D track.
// Each marker may be missing.
class TrackSplineUIPositioner final : public Component, public IRhythmGameDataChangeListener {
 public:
  void CalculatePositions();  // needs the track; before it exists nothing changes
  void UpdatePositions();

  void RhythmGameDataChanged(TrackSplineData* track, TrackSplineBeatmapData* lanes, BeatmapInstance*) override;
  void OnStarted() override;
  void OnDestroyed() override;

 private:
  Vec3 WorldToUIPosition(Vec3 worldPosition) const;
  Vec3 PositionWithKeepSetting(Vec3 current, Vec3 wanted) const;

  Ref<Transform> perfectBarTop, perfectBarMiddle, perfectBarBottom;
  bool autoSetup = false;  // follows every change of the track by itself
  bool keepPositionX = false;

  Inject<TrackSplineData> trackSplineData;
  Inject<TrackSplineBeatmapData> trackSplineBeatmapData;
  Inject<RhythmGameAsset> rhythmGameAsset;
  Inject<GameCanvas> gameCanvas;
  Inject<RhythmGameDataChangeNotifier> rhythmGameDataChangeNotifier;

  Vec3 perfectBarPosTopUI, perfectBarPosMiddleUI, perfectBarPosBottomUI;

 public:
  using Authored =
      Fields<Component, &TrackSplineUIPositioner::perfectBarTop, &TrackSplineUIPositioner::perfectBarMiddle,
             &TrackSplineUIPositioner::perfectBarBottom, &TrackSplineUIPositioner::autoSetup,
             &TrackSplineUIPositioner::keepPositionX>;
};

}  // namespace lumaro
