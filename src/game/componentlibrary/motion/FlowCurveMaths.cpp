#include "game/componentlibrary/motion/FlowCurveMaths.h"

#include "engine/tween/Along.h"

namespace lumaro {

Vec3 FlowCurveMaths::CatmullRom(Vec3 prev, Vec3 start, Vec3 end, Vec3 next, float t) {
  const float t2 = t * t, t3 = t2 * t;
  return prev * (-0.5f * t3 + t2 - 0.5f * t) + start * (1.5f * t3 - 2.5f * t2 + 1) +
         end * (-1.5f * t3 + 2 * t2 + 0.5f * t) + next * (0.5f * t3 - 0.5f * t2);
}

std::vector<Vec3> FlowCurveMaths::CatmullRom(const std::vector<Vec3>& positions, int interval, bool closeLoop) {
  if (positions.empty() || interval < 1) return {};
  const int count = static_cast<int>(positions.size()), stretches = closeLoop ? count : count - 1;
  auto at = [&](int index) { return positions[closeLoop ? (index + count) % count : std::clamp(index, 0, count - 1)]; };
  std::vector<Vec3> samples;
  for (int i = 0; i < stretches; ++i)
    for (int k = 0; k < interval; ++k)
      samples.push_back(
          CatmullRom(at(i - 1), at(i), at(i + 1), at(i + 2), static_cast<float>(k) / static_cast<float>(interval)));
  samples.push_back(closeLoop ? positions.front() : positions.back());
  return samples;
}

void FlowCurveMaths::CatmullRom(std::span<const Vec3> positions, int offset, int stride, std::span<Vec3> results,
                                int resultsOffset, int interval) {
  if (stride < 2 || interval < 1) return;
  if (offset < 0 || offset + stride > std::ssize(positions) || resultsOffset < 0 ||
      resultsOffset + (stride - 1) * interval > std::ssize(results))
    throw OutOfRangeError("The points or their samples do not fit their buffer");
  auto at = [&](int index) { return positions[offset + std::clamp(index, 0, stride - 1)]; };
  const auto last = static_cast<float>(std::max(interval - 1, 1));
  for (int i = 0; i < stride - 1; ++i)
    for (int k = 0; k < interval; ++k)
      results[resultsOffset + i * interval + k] =
          CatmullRom(at(i - 1), at(i), at(i + 1), at(i + 2), static_cast<float>(k) / last);
}

Vec3 FlowCurveMaths::Bezier(std::span<Vec3> controlPoints, float t) {
  if (controlPoints.empty()) throw OutOfRangeError("controlPoints doesn't contain any points");
  if (!(t >= 0 && t <= 1)) throw OutOfRangeError("t: value can only range from 0 to 1");
  for (std::size_t left = controlPoints.size() - 1; left > 0; --left)
    for (std::size_t i = 0; i < left; ++i) controlPoints[i] = Along(controlPoints[i], controlPoints[i + 1], t);
  return controlPoints.front();
}

Vec3 FlowCurveMaths::Bezier(Vec3 p0, Vec3 p1, Vec3 p2, float t) {
  return p0 + (p1 - p0) * (2 * t) + (p0 - p1 * 2 + p2) * (t * t);
}

Vec3 FlowCurveMaths::Bezier(Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3, float t) {
  const float u = 1 - t;
  return p0 * (u * u * u) + p1 * (3 * u * u * t) + p2 * (3 * u * t * t) + p3 * (t * t * t);
}

}  // namespace lumaro
