#pragma once
#include "game/rhythmgame/track/ITrackCreator.h"
#include "model/config/game.h"

namespace lumaro {

class RhythmGameAsset;

// The shape of a track. Screen values are shares of the screen's width or height, measured from the bottom. Progress is
// 0 at the far end and 1 at the bottom of the screen.
struct TrackLayout {
  float ScreenWidthPercentageAtStart = 0;
  float ScreenHeightPercentageAtStart = 0;
  float ScreenHeightPercentageOfPerfect = 0;  // as a share of the track's height
  float ScreenWidthPercentageOfEndPoint = 0;
  float ScreenHeightPercentageOfEndPoint = 0;
  float FadeStartProgress = 0, FadeEndProgress = 0;
  float BendStartProgress = 0, BendEndProgress = 0;
  float BendStrengthMultiplier = 0;
  float PerfectZoneMaxPercentageOfIndent = 0, PerfectZoneMinPercentageOfIndent = 0;
  int ForcePerfectBarColorToStreakIndex = -1;                // -1: the colour depends on the streak
  float TimeForInteractionToTravelFromVisibleToPerfect = 0;  // seconds
};

// Places the track in the 3D scene so that it covers the same share of the screen on all phones.
class BendyTrackCreator final : public Object, public ITrackCreator {
 public:
  static constexpr float SCREEN_DISTANCE_FROM_CAMERA = 10;  // at this distance, one world unit is as wide as the screen

  explicit BendyTrackCreator(const TrackLayout& layout) : Layout(layout) {}
  TrackLayout Layout;

  void PopulateTrackSplineData(TrackSplineData& trackSplineData, const Ref<Camera>& camera = {}) override;
  void FitCameraToTrack(const TrackSplineData& trackSplineData, Camera& camera) const override;
  float InteractionVisualAreaHeightToWidthRatio() const override { return 1.2f; }
  TrackGenerationTimingType TimingType() const override { return TrackGenerationTimingType::TimeForTravel; }
  float NumberOfBeatsBetweenVisibleAndPerfect() const override { return 0; }
  float SpeedOfMovement() const override { return 0; }

 private:
  Inject<RhythmGameAsset> rhythmGameAsset{optional};  // null in the preview of track skins, which has its own camera
  Inject<config::GameConfig> gameConfig;
};

}  // namespace lumaro
