#include "game/rhythmgame/track/TrackSplineData.h"

#include "game/rhythmgame/track/ITrackCreator.h"

namespace lumaro {

using TrackSplinePoint = TrackSpline::TrackSplinePoint;

void TrackSplineData::SetFullTrackWidth(float width) {
  fullTrackWidth = width;
  pixelsPerUnit = PIXELS_PER_TRACK_WIDTH / width;
}

TrackSplinePoint TrackSplineData::CalculatePositionAndOrientOnSpline(float splineProgress) const {
  return Spline.GetPointAtProgress(splineProgress).SplinePoint;
}

TrackSplinePoint TrackSplineData::PositionAndOrientTransformOnSpline(
    float splineProgress, float sideOffset, float upOffset, Transform& transform) const {
  TrackSplinePoint point = CalculatePositionAndOrientOnSpline(splineProgress);
  transform.SetPosition(point.position + Vec3{sideOffset, 0, 0} + point.normal * upOffset);
  transform.SetRotation(Quat::LookRotation(point.direction * -1, point.normal));
  return point;
}

std::vector<TrackSplinePoint> TrackSplineData::GetPointsBestToVisuallyRepresentTrack(int numPoints) const {
  std::vector<TrackSplinePoint> points;
  for (int i = 0; i <= numPoints; ++i) {
    float fraction = static_cast<float>(i) / static_cast<float>(numPoints);
    points.push_back(CalculatePositionAndOrientOnSpline(fraction * fraction));
  }
  return points;
}

std::vector<TrackSplinePoint> TrackSplineData::GetPointsBestToVisuallyRepresentTrack(
    int numPoints, float startFraction, float endFraction) const {
  std::vector<TrackSplinePoint> points;
  if (startFraction >= endFraction || startFraction < 0 || endFraction > static_cast<float>(numPoints - 1))
    return points;
  for (int i = 0; i <= numPoints; ++i) {
    float fraction =
        startFraction + (endFraction - startFraction) * static_cast<float>(i) / static_cast<float>(numPoints);
    float progress = fraction * fraction;
    if (progress > endFraction) break;
    if (progress >= startFraction) points.push_back(CalculatePositionAndOrientOnSpline(progress));
  }
  return points;
}

}  // namespace lumaro
