/*
 * Places, turns and sizes an object along the track. Refresh samples the spline at the chosen
 * progress values and writes to one transform, and position, rotation and scale can each be left
 * out. The size comes from a separate scaling component, which receives the straight distance
 * between two sampled points.
 */
#include "game/rhythmgame/surroundings/TrackSplinePositioner.h"

#include "game/rhythmgame/track/TrackSplineBeatmapData.h"

namespace lumaro {

std::optional<Vec3> TrackSplinePositionerScalingVFX::GetScale(float distance) const {
  // the size of the area in which particles appear
  const float length = particle ? Dot(shapeMultiplier, particle->shapeScale) : 0;
  // Also prevents a division by zero below. With a length of 4 and a distance of 12, the output
  // multiplier is tripled.
  if (length == 0) return {};
  return outputScaleMultiplier * (distance / length);
}

void TrackSplinePositioner::Refresh(const TrackSplineData& track, const TrackSplineBeatmapData& lanes) const {
  if (!toPosition) return;
  auto at = [&](float progress) { return track.CalculatePositionAndOrientOnSpline(progress); };
  if (position) {
    const auto point = at(positionValue);
    // Moves sideways from the spline: a lane multiplier of -0.25 on a track 8 wide gives 2 units
    // against the side vector.
    toPosition->SetPosition(point.position + point.side * (lanes.GetTrackWidthMultiplierForLaneCenter(laneIndex) *
                                                           track.FullTrackWidth() * laneWidthMultiplier));
  }
  if (rotate)
    toPosition->SetRotation(Quat::LookRotation(at(rotationStartValue).position - at(rotationEndValue).position));
  if (!scaling) return;
  if (std::optional<Vec3> scale =
          scaling->GetScale((at(scalingStartValue).position - at(scalingEndValue).position).Length()))
    toPosition->SetLocalScale(*scale);
}

}  // namespace lumaro
