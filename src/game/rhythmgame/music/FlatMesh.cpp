#include "game/rhythmgame/music/FlatMesh.h"

namespace lumaro {

static float Part(Vec3 point, Axis axis) { return axis == Axis::X ? point.x : axis == Axis::Y ? point.y : point.z; }

std::vector<Vec2> FlatMesh::PointsIn(Vec2 size, bool imagePreservesAspect) const {
  if (!Mesh) return {};
  const Vec3 whole = Mesh->Box().extents * 2;
  auto stretch = [](float wanted, float now) { return now > 0 ? wanted / now : 1; };
  Vec2 scale{stretch(size.x, Part(whole, ModelAxisUsedForX)), stretch(size.y, Part(whole, ModelAxisUsedForY))};
  if (PreserveAspect || imagePreservesAspect) scale.x = scale.y = std::min(scale.x, scale.y);
  if (FlipX) scale.x = -scale.x;
  if (FlipY) scale.y = -scale.y;
  std::vector<Vec2> points;
  for (Vec3 vertex : Mesh->Vertices())
    points.push_back({Part(vertex, ModelAxisUsedForX) * scale.x, Part(vertex, ModelAxisUsedForY) * scale.y});
  return points;
}

}  // namespace lumaro
