#pragma once
#include "game/rhythmgame/track/ITrackCreator.h"
#include "model/config/game.h"

namespace lumaro {

class RhythmGameAsset;

// The shape of a track. Screen values are fractions of the screen's width or height, heights counted from its bottom;
// progress runs from 0 at the far end to 1 at the bottom of the screen.
struct TrackLayout {
  float ScreenWidthPercentageAtStart = 0;
  float ScreenHeightPercentageAtStart = 0;
  float ScreenHeightPercentageOfPerfect = 0;  // of the track's height
  float ScreenWidthPercentageOfEndPoint = 0;
  float ScreenHeightPercentageOfEndPoint = 0;
  float FadeStartProgress = 0, FadeEndProgress = 0;
  float BendStartProgress = 0, BendEndProgress = 0;
  float BendStrengthMultiplier = 0;
  float PerfectZoneMaxPercentageOfIndent = 0, PerfectZoneMinPercentageOfIndent = 0;
  int ForcePerfectBarColorToStreakIndex = -1;                // -1: the bar follows the streak
  float TimeForInteractionToTravelFromVisibleToPerfect = 0;  // seconds
};

// Places the ends of the track in the world so that it fills the same share of any phone's screen.
class BendyTrackCreator final : public Object, public ITrackCreator {
 public:
  static constexpr float SCREEN_DISTANCE_FROM_CAMERA = 10;  // where one world unit covers the whole width

  explicit BendyTrackCreator(const TrackLayout& layout) : Layout(layout) {}
  TrackLayout Layout;

  void PopulateTrackSplineData(TrackSplineData& trackSplineData, const Ref<Camera>& camera = {}) override;
  float InteractionVisualAreaHeightToWidthRatio() const override { return 1.2f; }
  TrackGenerationTimingType TimingType() const override { return TrackGenerationTimingType::TimeForTravel; }
  float NumberOfBeatsBetweenVisibleAndPerfect() const override { return 0; }
  float SpeedOfMovement() const override { return 0; }

 private:
  Inject<RhythmGameAsset> rhythmGameAsset{optional};  // the preview of track skins brings its own camera
  Inject<config::GameConfig> gameConfig;
};

}  // namespace lumaro
