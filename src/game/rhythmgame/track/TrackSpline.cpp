/*
 * Keeps a track as a chain of straight pieces between points and finds places on it by their
 * distance from the start. Adding points appends them and then recalculates the running lengths,
 * on which progress, lookups and the fade depend. Progress is a share of the total length, so
 * points added later shift the progress of earlier ones, and ApplyFadeValues must then run again.
 */
#include "game/rhythmgame/track/TrackSpline.h"

namespace lumaro {

using TrackSplinePoint = TrackSpline::TrackSplinePoint;

static float Mix(float a, float b, float t) { return a + (b - a) * t; }
static Vec3 Mix(Vec3 a, Vec3 b, float t) { return a + (b - a) * t; }

// Vectors of almost no length give zero instead of a division by about 0, so a repeated point gets
// a zero direction.
Vec3 DirectionOf(Vec3 v) {
  float length = v.Length();
  return length > 1e-5f ? Vec3{v.x / length, v.y / length, v.z / length} : Vec3();
}

TrackSpline& TrackSpline::AddPoints(std::span<const Vec3> points) {
  if (splinePoints.empty() && points.size() < 2) {
    Logger::Error(0, "Add Points Error: Too few points");
    return *this;
  }
  for (std::size_t i = 0; i < points.size(); ++i) {
    // This matters only for the last point of a batch, which has no next one. Its tangent comes
    // from the point before it; for a single added point, that is the old end of the spline.
    Vec3 from = i > 0 ? points[i - 1] : splinePoints.empty() ? points[i] : splinePoints.back().position;
    Vec3 tangent = DirectionOf(i + 1 < points.size() ? points[i + 1] - points[i] : points[i] - from);
    splinePoints.push_back({.position = points[i], .tangent = tangent, .normal = NormalFromTangent(tangent)});
  }
  UpdateLengthsAndDirections();
  return *this;
}

// The tangent at a control point is half the way from its previous to its next neighbour. At the
// ends of the list, the end point itself replaces the missing neighbour. Three control points with
// resolution 4 give 8 points, at t = 0, 0.25, 0.5, 0.75 and then 0, 1/3, 2/3, 1. A resolution of 1
// would divide by 0 in the last section.
TrackSpline& TrackSpline::AddCatmulRomPoints(std::span<const Vec3> controlPoints, int resolution) {
  if (controlPoints.size() < 3 || resolution < 2) {
    Logger::Error(0, "Catmull Rom Error: Too few control points or resolution too small");
    return *this;
  }
  std::size_t last = controlPoints.size() - 1;
  for (std::size_t i = 0; i < last; ++i) {
    Vec3 start = controlPoints[i], end = controlPoints[i + 1];
    Vec3 before = controlPoints[i > 0 ? i - 1 : 0], after = controlPoints[std::min(i + 2, last)];
    // The next section adds the end point of this one. Only the last section adds its own end point.
    float step = 1 / static_cast<float>(i + 1 == last ? resolution - 1 : resolution);
    for (int sample = 0; sample < resolution; ++sample)
      splinePoints.push_back(
          Evaluate(start, end, (end - before) * 0.5f, (after - start) * 0.5f, static_cast<float>(sample) * step));
  }
  UpdateLengthsAndDirections();
  return *this;
}

void TrackSpline::UpdateLengthsAndDirections() {
  totalLength = 0;
  lengthAtPoints.assign(1, 0);
  for (std::size_t i = 1; i < splinePoints.size(); ++i) {
    totalLength += (splinePoints[i].position - splinePoints[i - 1].position).Length();
    lengthAtPoints.push_back(totalLength);
  }
  lengthPerSplineProgress = totalLength;
  // This needs a second pass, because progress depends on the finished total length. The last
  // point takes the direction of the piece before it.
  for (std::size_t i = 0; i < splinePoints.size(); ++i) {
    TrackSplinePoint& point = splinePoints[i];
    if (i + 1 < splinePoints.size()) point.direction = DirectionOf(splinePoints[i + 1].position - point.position);
    else if (i > 0) point.direction = DirectionOf(point.position - splinePoints[i - 1].position);
    point.side = DirectionOf(Cross(point.direction, point.normal));
    point.progress = lengthAtPoints[i] / totalLength;
  }
}

// Outside 0 to 1, the track goes on in a straight line along its first or last piece. With a
// length of 20, progress 1.1 is 2 units past the last point. Values such as alpha stay those of
// the end point.
TrackSpline::PointAtProgressResult TrackSpline::GetPointAtProgress(float progress) const {
  if (splinePoints.size() < 2) return FindPoint(std::clamp(progress, 0.0f, 1.0f) * totalLength);
  if (progress >= 0 && progress <= 1) return FindPoint(progress * totalLength);

  bool before = progress < 0;
  const TrackSplinePoint& end = before ? splinePoints.front() : splinePoints.back();
  const TrackSplinePoint& neighbour = before ? splinePoints[1] : splinePoints[splinePoints.size() - 2];
  float beyond = (before ? -progress : progress - 1) * lengthPerSplineProgress;
  PointAtProgressResult result{.SplinePoint = end};
  result.SplinePoint.position = end.position + DirectionOf(end.position - neighbour.position) * beyond;
  result.SplinePoint.progress = progress;
  result.DistanceToNextPoint = (end.position - neighbour.position).Length();
  result.CurrentSplinePointIndex = before ? 0 : static_cast<int>(splinePoints.size()) - 1;
  return result;
}

// Unlike GetPointAtProgress, this stops at the ends of the spline.
TrackSplinePoint TrackSpline::GetPointAtLength(float length) const {
  return FindPoint(std::clamp(length, 0.0f, totalLength)).SplinePoint;
}

// The target is a length and must not be negative, which the callers ensure. The search stops at
// the first point at or after it. With points at 0, 10 and 30, a target of 15 gives k = 2, a
// fraction of 5 / 20 = 0.25 and a distance of 15 to the next point.
TrackSpline::PointAtProgressResult TrackSpline::FindPoint(float target) const {
  if (splinePoints.empty()) return {};
  const std::vector<float>& lengths = lengthAtPoints;
  int count = static_cast<int>(lengths.size()), k = 0;
  while (k < count && target > lengths[k]) ++k;

  // Exactly at a point; after a rounding error at the end, this is the last point.
  if (k == count || target == lengths[k]) {
    bool beyond = k == count;
    if (beyond) --k;
    return {.SplinePoint = splinePoints[k],
            .DistanceToNextPoint = beyond || k + 1 == count ? 0 : lengths[k + 1] - lengths[k],
            .DistanceFromPreviousPoint = k == 0 ? 0 : lengths[k] - lengths[k - 1],
            .ExactSplinePointIndex = k,
            .CurrentSplinePointIndex = k};
  }
  int a = std::max(0, k - 1);
  // The target lies strictly between the two lengths here, so the piece is not 0 even if points
  // are repeated.
  float piece = lengths[k] - lengths[a], fraction = (target - lengths[a]) / piece;
  PointAtProgressResult result{
      .SplinePoint = splinePoints[a],
      .DistanceToNextPoint = (1 - fraction) * piece,
      .DistanceFromPreviousPoint = fraction * piece,
      .CurrentSplinePointIndex = a,
      .PercentToNextSplinePoint = fraction};
  // Only these three values are blended. Tangent, normal, direction and side remain those of the
  // earlier point.
  result.SplinePoint.position = Mix(splinePoints[a].position, splinePoints[k].position, fraction);
  result.SplinePoint.alpha = Mix(splinePoints[a].alpha, splinePoints[k].alpha, fraction);
  result.SplinePoint.progress = Mix(splinePoints[a].progress, splinePoints[k].progress, fraction);
  return result;
}

float TrackSpline::GetClosestProgressToPosition(Vec3 position) const {
  if (splinePoints.size() < 2) return 0;
  auto distance = [&](std::size_t i) {
    Vec3 to = splinePoints[i].position - position;
    return Dot(to, to);
  };
  std::size_t nearest = 0, last = splinePoints.size() - 1;
  for (std::size_t i = 1; i <= last; ++i)
    if (distance(i) <= distance(nearest)) nearest = i;

  // The end points have one neighbour each; elsewhere, the nearer neighbour decides which piece is
  // used. With points at 0, 10 and 20 on a straight track, a position beside 12 is measured from
  // 10 forwards, which gives 12 / 20 = 0.6.
  bool forwards = nearest == 0 || (nearest < last && distance(nearest + 1) < distance(nearest - 1));
  Vec3 from = splinePoints[nearest].position;
  Vec3 onLine = FindNearestPointOnLine(from, splinePoints[forwards ? nearest + 1 : nearest - 1].position, position);
  float along = (onLine - from).Length();
  return (lengthAtPoints[nearest] + (forwards ? along : -along)) / totalLength;
}

float TrackSpline::GetLengthAtPointIndex(int pointIndex) const {
  if (lengthAtPoints.empty()) return 0;
  return lengthAtPoints[std::clamp(pointIndex, 0, static_cast<int>(lengthAtPoints.size()) - 1)];
}

void TrackSpline::ApplyFadeValues(float fadeStartProgress, float fadeEndProgress) {
  for (std::size_t i = 0; i < splinePoints.size(); ++i) {
    // With 0.196 and 0.027, alpha is 0 up to progress 0.027, 0.5 at 0.1115 and 1 from 0.196 on.
    // The two values must differ.
    float faded = (fadeStartProgress - lengthAtPoints[i] / totalLength) / (fadeStartProgress - fadeEndProgress);
    splinePoints[i].alpha = std::clamp(1 - faded, 0.0f, 1.0f);
  }
}

// A cubic Hermite curve: t = 0 gives the start and t = 1 the end, whatever the tangents are.
Vec3 TrackSpline::CalculatePosition(Vec3 start, Vec3 end, Vec3 tanPoint1, Vec3 tanPoint2, float t) {
  float t2 = t * t, t3 = t2 * t;
  return start * (2 * t3 - 3 * t2 + 1) + tanPoint1 * (t3 - 2 * t2 + t) + end * (3 * t2 - 2 * t3) +
         tanPoint2 * (t3 - t2);
}

// The derivative of CalculatePosition by t, so both formulas must change together. Only its
// direction is kept.
Vec3 TrackSpline::CalculateTangent(Vec3 start, Vec3 end, Vec3 tanPoint1, Vec3 tanPoint2, float t) {
  float t2 = t * t;
  return DirectionOf(start * (6 * t2 - 6 * t) + tanPoint1 * (3 * t2 - 4 * t + 1) + end * (6 * t - 6 * t2) +
                     tanPoint2 * (3 * t2 - 2 * t));
}

// The normal is half a unit long and has no x part. A track that runs towards negative z has the
// normal (0, 0.5, 0).
Vec3 TrackSpline::NormalFromTangent(Vec3 tangent) { return DirectionOf(Cross(tangent, {-1, 0, 0})) * 0.5f; }

TrackSplinePoint TrackSpline::Evaluate(Vec3 start, Vec3 end, Vec3 tanPoint1, Vec3 tanPoint2, float t) {
  Vec3 tangent = CalculateTangent(start, end, tanPoint1, tanPoint2, t);
  return {.position = CalculatePosition(start, end, tanPoint1, tanPoint2, t),
          .tangent = tangent,
          .normal = NormalFromTangent(tangent)};
}

// The line has no ends here, so the result can lie outside the two points. If they are equal, it
// is lineStart.
Vec3 TrackSpline::FindNearestPointOnLine(Vec3 lineStart, Vec3 lineEnd, Vec3 point) {
  Vec3 direction = DirectionOf(lineEnd - lineStart);
  return lineStart + direction * Dot(point - lineStart, direction);
}

}  // namespace lumaro
