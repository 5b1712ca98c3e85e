#include "game/componentlibrary/shapes/LineCore.h"

#include "game/componentlibrary/motion/FlowCurveMaths.h"
#include "game/ui/shapes/ShapeGrid.h"

namespace lumaro {

static Vec2 LeftOf(Vec2 way) { return Vec2{-way.y, way.x} * (1 / way.Length()); }

static void CutOff(std::vector<Vec2>& path, float share) {
  float left = 0;
  for (std::size_t i = 1; i < path.size(); ++i) left += (path[i] - path[i - 1]).Length() * share;
  for (std::size_t i = 1; i < path.size(); ++i) {
    const float length = (path[i] - path[i - 1]).Length();
    if (left <= length) {
      path[i] = Along(path[i - 1], path[i], left / length);
      return path.resize(path[i] == path[i - 1] ? i : i + 1);
    }
    left -= length;
  }
}

std::vector<Vec3> LineCore::Nodes() const {
  std::vector<Vec3> nodes = nodeLocations;
  if (nodes.size() < 2) {
    nodes.clear();
    for (const Ref<Transform>& node : nodeTransforms)
      if (node) nodes.push_back(node->Position());
  }
  for (Vec3& node : nodes) node = Placement()->InverseTransformPoint(node);
  return nodes;
}

void LineCore::OnLateUpdate() {
  if (Nodes() != drawnNodes) Redraw();
}

std::vector<Vec2> LineCore::Path() const {
  constexpr float kSamePlace = 0.001f;
  const bool curved = lineType == LineTypes::CatmullRom && drawnNodes.size() > 1;
  std::vector<Vec2> path;
  for (Vec3 point :
       curved ? FlowCurveMaths::CatmullRom(drawnNodes, std::max(1, curveInterval), /*closeLoop=*/false) : drawnNodes) {
    const float threshold = curved || path.size() < 2 ? 0 : collapseThreshold;
    if (path.empty() || (point.xy() - path.back()).Length() >= std::max(kSamePlace, threshold))
      path.push_back(point.xy());
  }
  if (observeFillAmount && image->FillAmount() < 1) CutOff(path, image->FillAmount());
  return path;
}

void LineCore::OnPopulateMesh(MeshBuilder& mesh) {
  drawnNodes = Nodes();
  const std::vector<Vec2> path = Path();
  const std::vector<GridLine> ends = Stretch{0, 1}.Lines(), sides = Stretch{-width / 2, width / 2}.Lines();
  for (std::size_t i = 1; i < path.size(); ++i) {
    const Vec2 way = path[i] - path[i - 1];
    AddGrid(mesh, ends, sides, [&](GridLine end, GridLine side) {
      return GridPoint{path[i - 1] + way * end.at + LeftOf(way) * side.at, image->Tint(),
                       PointIn(OuterUv(), {end.share, side.share})};
    });
    if (i + 1 < path.size()) AddCorner(mesh, path[i], way, path[i + 1] - path[i]);
  }
}

// Fills the gap on the outer side of a corner.
void LineCore::AddCorner(MeshBuilder& mesh, Vec2 corner, Vec2 wayIn, Vec2 wayOut) const {
  const float turn = std::atan2(wayIn.x * wayOut.y - wayIn.y * wayOut.x, wayIn.x * wayOut.x + wayIn.y * wayOut.y);
  const int pieces =
      static_cast<int>(std::ceil(std::abs(turn) / (360 * kDegree) * static_cast<float>(cornerResolution)));
  if (pieces < 1) return;
  const float outwards = turn > 0 ? -1 : 1;
  AddGrid(mesh, Stretch{0, turn}.Lines(pieces), Stretch{0, outwards}.Lines(), [&](GridLine angle, GridLine side) {
    const Vec2 position = corner + Rotated(LeftOf(wayIn), angle.at) * (side.at * width / 2);
    return GridPoint{position, image->Tint(), PointIn(OuterUv(), {angle.share, (1 + side.at) / 2})};
  });
}

}  // namespace lumaro
