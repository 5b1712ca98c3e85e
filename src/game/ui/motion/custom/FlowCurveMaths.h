#pragma once
#include "core/geometry/Vec.h"

namespace lumaro {

// Smooth ways through points, and between them.
struct FlowCurveMaths {
  // From start to end; the points before and behind them give the direction.
  static Vec3 CatmullRom(Vec3 prev, Vec3 start, Vec3 end, Vec3 next, float t);
  // Through all points, so many samples for each stretch, and the last point.
  static std::vector<Vec3> CatmullRom(const std::vector<Vec3>& positions, int interval, bool closeLoop);
  // Into the caller's buffer: through stride points from offset on, so many samples for each stretch, both ends
  // included.
  static void CatmullRom(std::span<const Vec3> positions, int offset, int stride, std::span<Vec3> results,
                         int resultsOffset, int interval);

  // From the first point to the last, drawn towards those between. t from 0 to 1. The points are used up.
  static Vec3 Bezier(std::span<Vec3> controlPoints, float t);
};

}  // namespace lumaro
