#pragma once
#include "game/rhythmgame/track/TrackSplineData.h"
#include "model/config/game.h"

namespace lumaro {

class BeatmapInstance;

// The lanes of a beatmap on the track, and the speed of its notes. At the song time t, a note with the perfect time T
// is at the progress
//   SplineProgressOfPerfect + (t - T) * (SplineProgressOfPerfect - SplineProgressOfVisibleStart) / travelTime
// The travel time is DefaultTimeForBeatBetweenVisibleAndPerfect times the note's own factor.
class TrackSplineBeatmapData final : public Object {
 public:
  static constexpr int MIN_NUM_LANES = 3;

  void PopulateTrackSplineBeatmapData(const TrackSplineData& trackSplineData, const BeatmapInstance& beatmapInstance);

  float DefaultTimeForBeatBetweenVisibleAndPerfect = 0;         // seconds
  float DefaultTimeForBeatBetweenPerfectAndBottomOfScreen = 0;  // at the same speed
  int NumLanes = 0;
  float LaneWidth = 0;  // world units

  // The area around the perfect line, about as high as a note. Its start is closer to the player than its end.
  float SplineProgressForOverlayStart = 0, SplineProgressForOverlayEnd = 0;
  float DefaultTimeBetweenPerfectAndSplineProgressForOverlayStart = 0,
        DefaultTimeBetweenPerfectAndSplineProgressForOverlayEnd = 0;

  // Returns the distance between the centres of the track and the lane, as a share of the track's width. It is negative
  // to the left.
  float GetTrackWidthMultiplierForLaneCenter(int laneIndex) const {
    return laneCenterOffsetWidthMultipliers.at(laneIndex);
  }
  Vec3 GetInteractionPointOnLane(const TrackSpline::TrackSplinePoint& point, int laneIndex) const;
  // The nearest lane; exactly between two, the left one; -1 without lanes.
  int GetLaneIndexFromOffset(float offset) const;

 private:
  Inject<config::GameConfig> gameConfig;
  float fullTrackWidth = 0;
  std::vector<float> laneCenterOffsetWidthMultipliers;
};

}  // namespace lumaro
