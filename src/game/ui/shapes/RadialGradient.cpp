#include "game/ui/shapes/RadialGradient.h"

#include "engine/render/MeshBuilder.h"

namespace lumaro {

// Returns all times at which the gradient has a key for colour or alpha.
static void FindStops(const Gradient& gradient, std::vector<float>& stops) {
  stops.clear();
  for (const Gradient::ColorKey& key : gradient.colors) stops.push_back(key.time);
  for (const Gradient::AlphaKey& key : gradient.alphas) stops.push_back(key.time);
  std::ranges::sort(stops);
  stops.erase(std::unique(stops.begin(), stops.end()), stops.end());
  std::erase_if(stops, [](float time) { return time <= 0; });
}

// Returns points around the pivot, clockwise from the top left.
template <class Visit> static void VisitPerimeter(Vec2 size, int across, Visit visit) {
  const int up = std::max(static_cast<int>(std::ceil(size.y / size.x * static_cast<float>(across))), 1);
  const Vec2 corners[] = {{-0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, -0.5f}, {-0.5f, -0.5f}};
  for (int side = 0; side < 4; ++side) {
    const int steps = side % 2 == 0 ? across : up;
    const Vec2 from = corners[side] * size, to = corners[(side + 1) % 4] * size;
    for (int i = 0; i < steps; ++i) visit(from + (to - from) * (static_cast<float>(i) / static_cast<float>(steps)));
  }
}

// A line of vertices from the centre to the edge. They have consecutive numbers in the mesh.
struct Spoke {
  int first = 0, count = 0;
  int At(int place) const { return first + std::min(place, count - 1); }
};

static Static<std::vector<float>> gradientStops;  // reused, because an animated gradient is drawn again in each frame

void PopulateRadialMesh(MeshBuilder& mesh, Vec2 size, Vec2 centerFraction, int horizontalSegments,
                        const Gradient& gradient, const Rect& uv) {
  mesh.Clear();
  if (size.x <= 0 || size.y <= 0) return;
  const Vec2 center = (centerFraction - Vec2{0.5f, 0.5f}) * size;
  const Vec2 reach{size.x * std::max(centerFraction.x, 1 - centerFraction.x),
                   size.y * std::max(centerFraction.y, 1 - centerFraction.y)};
  const float farthest = reach.Length();
  FindStops(gradient, *gradientStops);
  auto add = [&](Vec2 place, float time) {
    const Vec2 share{std::clamp(place.x / size.x + 0.5f, 0.0f, 1.0f), std::clamp(place.y / size.y + 0.5f, 0.0f, 1.0f)};
    return mesh.AddVertex(Vec3(place), gradient.Evaluate(time), uv.Min() + share * uv.Size());
  };
  const int middle = add(center, 0);
  Spoke first, last;
  auto join = [&](Spoke next) {
    for (int i = 0; last.count > 0 && i < std::max(last.count, next.count); ++i) {
      if (i == 0) {
        mesh.AddTriangle(middle, last.first, next.first);
        continue;
      }
      if (i < last.count) mesh.AddTriangle(last.At(i - 1), last.At(i), next.At(i));
      if (i < next.count) mesh.AddTriangle(next.At(i), next.At(i - 1), last.At(i - 1));
    }
  };
  // Creates lines from the centre to the edge. Each line has a vertex for every key that it reaches.
  VisitPerimeter(size, std::max(horizontalSegments, 1), [&](Vec2 edge) {
    const Vec2 way = edge - center;
    const float length = way.Length();
    Spoke spoke{static_cast<int>(mesh.vertices.size()), 1};
    for (float stop : *gradientStops) {
      if (stop * farthest >= length) break;
      add(center + way * (stop * farthest / length), stop);
      ++spoke.count;
    }
    add(edge, farthest > 0 ? length / farthest : 0);
    join(spoke);
    if (first.count == 0) first = spoke;
    last = spoke;
  });
  join(first);
}

}  // namespace lumaro
