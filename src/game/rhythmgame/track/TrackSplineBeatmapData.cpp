#include "game/rhythmgame/track/TrackSplineBeatmapData.h"

#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/track/ITrackCreator.h"
#include "model/config/onboarding.h"

namespace lumaro {

void TrackSplineBeatmapData::PopulateTrackSplineBeatmapData(
    const TrackSplineData& track, const BeatmapInstance& beatmapInstance) {
  const ITrackCreator& creator = *track.TrackCreator;
  NumLanes = std::max(beatmapInstance.NumLanes(), MIN_NUM_LANES);
  fullTrackWidth = track.FullTrackWidth();
  LaneWidth = fullTrackWidth / static_cast<float>(NumLanes);
  laneCenterOffsetWidthMultipliers.clear();
  for (int lane = 0; lane < NumLanes; ++lane)
    laneCenterOffsetWidthMultipliers.push_back(
        static_cast<float>(2 * lane - NumLanes + 1) / static_cast<float>(2 * NumLanes));

  float toPerfect = track.SplineProgressOfPerfect - track.SplineProgressOfVisibleStart;
  switch (creator.TimingType()) {
    case TrackGenerationTimingType::TimeForTravel:
      DefaultTimeForBeatBetweenVisibleAndPerfect = track.TimeForInteractionToTravelFromVisibleToPerfect;
      break;
    case TrackGenerationTimingType::BeatsPerHeight:
      DefaultTimeForBeatBetweenVisibleAndPerfect =
          creator.NumberOfBeatsBetweenVisibleAndPerfect() * beatmapInstance.BeatIndexToSeconds();
      break;
    case TrackGenerationTimingType::SpeedForTravel:
      DefaultTimeForBeatBetweenVisibleAndPerfect = toPerfect * track.Spline.TotalLength() / creator.SpeedOfMovement();
      break;
  }
  float progressPerSecond = toPerfect / DefaultTimeForBeatBetweenVisibleAndPerfect;
  DefaultTimeForBeatBetweenPerfectAndBottomOfScreen =
      (track.SplineProgressOfVisibleEnd - track.SplineProgressOfPerfect) / progressPerSecond;

  float tweak = gameConfig->FtueConfig ? gameConfig->FtueConfig->gameplayGradientSizeTweak : 0;
  if (tweak == 0) tweak = 1.4f;
  float halfNote = tweak * (LaneWidth * creator.InteractionVisualAreaHeightToWidthRatio()) * 0.5f /
                   track.Spline.LengthPerSplineProgress();
  SplineProgressForOverlayStart = track.SplineProgressOfPerfect + halfNote;
  SplineProgressForOverlayEnd = track.SplineProgressOfPerfect - halfNote;
  DefaultTimeBetweenPerfectAndSplineProgressForOverlayStart = halfNote / progressPerSecond;
  DefaultTimeBetweenPerfectAndSplineProgressForOverlayEnd = halfNote / progressPerSecond;
}

Vec3 TrackSplineBeatmapData::GetInteractionPointOnLane(
    const TrackSpline::TrackSplinePoint& point, int laneIndex) const {
  return point.position + point.side * (GetTrackWidthMultiplierForLaneCenter(laneIndex) * fullTrackWidth);
}

int TrackSplineBeatmapData::GetLaneIndexFromOffset(float offset) const {
  int nearest = -1;
  float smallest = 0;
  for (int lane = 0; lane < static_cast<int>(laneCenterOffsetWidthMultipliers.size()); ++lane) {
    float distance = std::abs(laneCenterOffsetWidthMultipliers[lane] * fullTrackWidth - offset);
    if (nearest >= 0 && distance >= smallest) continue;
    nearest = lane;
    smallest = distance;
  }
  return nearest;
}

}  // namespace lumaro
