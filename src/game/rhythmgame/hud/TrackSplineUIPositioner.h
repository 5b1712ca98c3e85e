#pragma once
#include "engine/scene/SceneObject.h"
#include "game/rhythmgame/beatmap/RhythmGameDataChangeNotifier.h"

namespace lumaro {

class GameCanvas;

// Moves three UI markers to the height at which the edge of the tutorial overlay crosses the 3D track. Each marker can
// be null.
class TrackSplineUIPositioner final : public Component, public IRhythmGameDataChangeListener {
 public:
  void CalculatePositions();  // does nothing before the track exists
  void UpdatePositions();

  void RhythmGameDataChanged(TrackSplineData* track, TrackSplineBeatmapData* lanes, BeatmapInstance*) override;
  void OnStarted() override;
  void OnRectChanged() override;

 private:
  Vec3 WorldToUIPosition(Vec3 worldPosition) const;
  Vec3 PositionWithKeepSetting(Vec3 current, Vec3 wanted) const;

  Ref<Transform> perfectBarTop, perfectBarMiddle, perfectBarBottom;
  bool autoSetup = false;  // true: updates the markers whenever the track changes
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
