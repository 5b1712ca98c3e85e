#include "game/ui/images/RadialGradient.h"

#include "engine/render/MeshBuilder.h"

namespace lumaro {

// Times at which its colour or alpha has a key.
static std::vector<float> StopsOf(const Gradient& gradient) {
  std::vector<float> stops;
  for (const Gradient::ColorKey& key : gradient.colors) stops.push_back(key.time);
  for (const Gradient::AlphaKey& key : gradient.alphas) stops.push_back(key.time);
  std::ranges::sort(stops);
  stops.erase(std::unique(stops.begin(), stops.end()), stops.end());
  std::erase_if(stops, [](float time) { return time <= 0; });
  return stops;
}

// Clockwise from the top left, around the pivot.
static std::vector<Vec2> Perimeter(Vec2 size, int across) {
  const int up = std::max(static_cast<int>(std::ceil(size.y / size.x * static_cast<float>(across))), 1);
  const Vec2 corners[] = {{-0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, -0.5f}, {-0.5f, -0.5f}};
  std::vector<Vec2> points;
  for (int side = 0; side < 4; ++side) {
    const int steps = side % 2 == 0 ? across : up;
    const Vec2 from = corners[side] * size, to = corners[(side + 1) % 4] * size;
    for (int i = 0; i < steps; ++i)
      points.push_back(from + (to - from) * (static_cast<float>(i) / static_cast<float>(steps)));
  }
  return points;
}

void PopulateRadialMesh(MeshBuilder& mesh, Vec2 size, Vec2 centerFraction, int horizontalSegments,
                        const Gradient& gradient, const Rect& uv) {
  mesh.Clear();
  if (size.x <= 0 || size.y <= 0) return;
  const Vec2 center = (centerFraction - Vec2{0.5f, 0.5f}) * size;
  const Vec2 reach{size.x * std::max(centerFraction.x, 1 - centerFraction.x),
                   size.y * std::max(centerFraction.y, 1 - centerFraction.y)};
  const float farthest = reach.Length();
  const std::vector<float> stops = StopsOf(gradient);
  auto add = [&](Vec2 place, float time) {
    const Vec2 share{std::clamp(place.x / size.x + 0.5f, 0.0f, 1.0f), std::clamp(place.y / size.y + 0.5f, 0.0f, 1.0f)};
    return mesh.AddVertex(Vec3(place), gradient.Evaluate(time), uv.Min() + share * uv.Size());
  };
  const int middle = add(center, 0);
  std::vector<int> first, last;
  auto join = [&](const std::vector<int>& next) {
    for (std::size_t i = 0; !last.empty() && i < std::max(last.size(), next.size()); ++i) {
      auto at = [](const std::vector<int>& spoke, std::size_t place) {
        return spoke[std::min(place, spoke.size() - 1)];
      };
      if (i == 0) {
        mesh.AddTriangle(middle, last[0], next[0]);
        continue;
      }
      if (i < last.size()) mesh.AddTriangle(last[i - 1], last[i], at(next, i));
      if (i < next.size()) mesh.AddTriangle(next[i], next[i - 1], at(last, i - 1));
    }
  };
  // Spokes end at the edge; each stop of the gradient has a vertex on every spoke that reaches it.
  for (Vec2 edge : Perimeter(size, std::max(horizontalSegments, 1))) {
    const Vec2 way = edge - center;
    const float length = way.Length();
    std::vector<int> spoke;
    for (float stop : stops) {
      if (stop * farthest >= length) break;
      spoke.push_back(add(center + way * (stop * farthest / length), stop));
    }
    spoke.push_back(add(edge, farthest > 0 ? length / farthest : 0));
    join(spoke);
    if (first.empty()) first = spoke;
    last = std::move(spoke);
  }
  join(first);
}

}  // namespace lumaro
