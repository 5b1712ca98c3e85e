#pragma once
#include "core/math/Vec.h"

namespace lumaro {

// Returns the unit vector in the direction of v, or zero if v is too short.
Vec3 DirectionOf(Vec3 v);

// The line along which the track and the objects on it are placed. Progress is proportional to the length, from 0 at
// the first point to 1 at the last. Outside this range, the line continues straight.
class TrackSpline final {
 public:
  struct TrackSplinePoint {
    Vec3 position;
    Vec3 tangent{};
    Vec3 normal{};     // half a unit long, so offsets along it are halved
    Vec3 direction{};  // the direction to the next point
    Vec3 side{};
    float alpha = 1;
    float progress = 0;
  };
  struct PointAtProgressResult {
    TrackSplinePoint SplinePoint;
    float DistanceToNextPoint = 0, DistanceFromPreviousPoint = 0;
    int ExactSplinePointIndex = -1;      // -1: between two points
    int CurrentSplinePointIndex = 0;     // the point at or before this position
    float PercentToNextSplinePoint = 0;  // 0 to 1
  };

  TrackSpline& AddPoints(std::span<const Vec3> points);
  // resolution: the number of samples in each section
  TrackSpline& AddCatmulRomPoints(std::span<const Vec3> controlPoints, int resolution);

  PointAtProgressResult GetPointAtProgress(float progress) const;
  TrackSplinePoint GetPointAtLength(float length) const;  // never outside the ends
  float GetClosestProgressToPosition(Vec3 position) const;
  float GetLengthAtPointIndex(int pointIndex) const;
  void ApplyFadeValues(float fadeStartProgress, float fadeEndProgress);

  const std::vector<TrackSplinePoint>& Points() const { return splinePoints; }
  const std::vector<float>& LengthAtPoints() const { return lengthAtPoints; }
  float TotalLength() const { return totalLength; }
  float LengthPerSplineProgress() const { return lengthPerSplineProgress; }

  static Vec3 CalculatePosition(Vec3 start, Vec3 end, Vec3 tanPoint1, Vec3 tanPoint2, float t);
  static Vec3 CalculateTangent(Vec3 start, Vec3 end, Vec3 tanPoint1, Vec3 tanPoint2, float t);
  static Vec3 NormalFromTangent(Vec3 tangent);
  static TrackSplinePoint Evaluate(Vec3 start, Vec3 end, Vec3 tanPoint1, Vec3 tanPoint2, float t);
  static Vec3 FindNearestPointOnLine(Vec3 lineStart, Vec3 lineEnd, Vec3 point);  // the line is infinite

 private:
  void UpdateLengthsAndDirections();
  PointAtProgressResult FindPoint(float length) const;

  std::vector<TrackSplinePoint> splinePoints;
  std::vector<float> lengthAtPoints;
  float totalLength = 0, lengthPerSplineProgress = 0;
};

}  // namespace lumaro
