#include "game/rhythmgame/music/MeshSpline.h"

namespace lumaro {

namespace {

// The vertices of a mesh have no useful order. This puts the nearest remaining vertex after each vertex.
void SortSplinePoints(std::vector<Vec2>& points) {
  for (std::size_t i = 1; i < points.size(); ++i) {
    auto nearest = std::min_element(points.begin() + static_cast<std::ptrdiff_t>(i), points.end(), [&](Vec2 a, Vec2 b) {
      return (a - points[i - 1]).Length() < (b - points[i - 1]).Length();
    });
    std::rotate(points.begin() + static_cast<std::ptrdiff_t>(i), nearest, nearest + 1);
  }
}

}  // namespace

std::optional<MeshSpline> MeshSpline::CreateForMesh(
    const MeshSplineSettings* settings, Vec2 size, bool preserveAspect) {
  if (settings && settings->Shape.Mesh && !settings->Shape.Mesh->Vertices().empty())
    return MeshSpline(*settings, size, preserveAspect);
  Logger::Error(0, Concat("MeshSpline::CreateFromMesh Error - Null ", settings ? "Mesh" : "meshSettings"));
  return std::nullopt;
}

MeshSpline::MeshSpline(const MeshSplineSettings& settings, Vec2 size, bool preserveAspect)
    : points(settings.Shape.PointsIn(size, preserveAspect)) {
  if (points.empty()) return;
  SortSplinePoints(points);
  if (settings.Loop) points.push_back(points.front());

  const std::size_t last = points.size() - 1;
  distances.assign(points.size(), 0);
  directions.assign(points.size(), {});
  for (std::size_t i = 0; i < last; ++i) {
    const Vec2 step = points[i + 1] - points[i];
    distances[i + 1] = distances[i] + step.Length();
    if (step.Length() > 0.00001f) directions[i] = step * (1 / step.Length());
  }
  directions[last] = settings.Loop || last == 0 ? directions[0] : directions[last - 1];
  for (std::size_t i = 0; i < points.size(); ++i) {
    const Vec2 before = i > 0 ? directions[i - 1] : settings.Loop && last > 0 ? directions[last - 1] : directions[0];
    const Vec2 mean = (before + directions[i]) * 0.5f;
    normals.push_back(settings.CWNormal ? Vec2{mean.y, -mean.x} : Vec2{-mean.y, mean.x});
  }
}

MeshSpline::Place MeshSpline::At(float distance) const {
  const auto next = std::upper_bound(distances.begin() + 1, distances.end() - 1, distance);
  const std::size_t end = static_cast<std::size_t>(next - distances.begin()), start = end - 1;
  const float length = distances[end] - distances[start], passed = distance - distances[start];
  const float share = length > 0 ? std::clamp(passed / length, 0.f, 1.f) : 0;
  return {points[start] + directions[start] * passed, directions[start],
          normals[start] + (normals[end] - normals[start]) * share};
}

}  // namespace lumaro
