#pragma once
#include "core/math/Vec.h"

namespace lumaro {

// Functions for smooth curves through points, or near them.
struct FlowCurveMaths {
  // Returns a point between start and end. prev and next define the curve's direction there.
  static Vec3 CatmullRom(Vec3 prev, Vec3 start, Vec3 end, Vec3 next, float t);
  // Returns a curve through all points, with "interval" samples between two points.
  static std::vector<Vec3> CatmullRom(const std::vector<Vec3>& positions, int interval, bool closeLoop);
  // Writes the samples to the caller's buffer. The curve goes through "stride" points, beginning at "offset". Each
  // section has "interval" samples, including both of its ends.
  static void CatmullRom(std::span<const Vec3> positions, int offset, int stride, std::span<Vec3> results,
                         int resultsOffset, int interval);

  // Returns a point on a curve from the first point to the last. The other points only attract the curve. t is from 0
  // to 1. The function overwrites controlPoints.
  static Vec3 Bezier(std::span<Vec3> controlPoints, float t);
  // The same for three and four points. With these, an ease can also go beyond 0 to 1.
  static Vec3 Bezier(Vec3 p0, Vec3 p1, Vec3 p2, float t);
  static Vec3 Bezier(Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3, float t);
};

}  // namespace lumaro
