#pragma once
#include "game/rhythmgame/track/TrackSplineData.h"
#include "model/config/game.h"

namespace lumaro {

class BeatmapInstance;

// The lanes of a beatmap on the track, and how long its notes travel. A note with the perfect time T is at song time t
// at
//   SplineProgressOfPerfect + (t - T) * (SplineProgressOfPerfect - SplineProgressOfVisibleStart) / (travel time * the
//   note's modifier)
class TrackSplineBeatmapData final : public Object {
 public:
  static constexpr int MIN_NUM_LANES = 3;

  void PopulateTrackSplineBeatmapData(const TrackSplineData& trackSplineData, const BeatmapInstance& beatmapInstance);

  float DefaultTimeForBeatBetweenVisibleAndPerfect = 0;         // seconds
  float DefaultTimeForBeatBetweenPerfectAndBottomOfScreen = 0;  // at the same speed
  int NumLanes = 0;
  float LaneWidth = 0;  // world units

  // A band around the perfect line, about as tall as a note. Its start lies nearer to the player than its end.
  float SplineProgressForOverlayStart = 0, SplineProgressForOverlayEnd = 0;
  float DefaultTimeBetweenPerfectAndSplineProgressForOverlayStart = 0,
        DefaultTimeBetweenPerfectAndSplineProgressForOverlayEnd = 0;

  // From the track's middle to the lane's, as a fraction of the track's width; negative is left.
  float GetTrackWidthMultiplierForLaneCenter(int laneIndex) const {
    return laneCenterOffsetWidthMultipliers.at(laneIndex);
  }
  Vec3 GetInteractionPointOnLane(const TrackSpline::TrackSplinePoint& point, int laneIndex) const;
  int GetLaneIndexFromOffset(float offset) const;  // of the nearest lane; a tie: the left one; -1 without lanes

 private:
  Inject<config::GameConfig> gameConfig;
  float fullTrackWidth = 0;
  std::vector<float> laneCenterOffsetWidthMultipliers;
};

}  // namespace lumaro
