#include "game/rhythmgame/visuals/track/LaneMesh.h"

namespace lumaro {

void AddLanes(MeshBuilder& to, std::span<const TrackSpline::TrackSplinePoint> points, int lanes, float trackWidth,
              float railWidth) {
  const float columns[] = {0, railWidth, 1 - railWidth, 1};
  constexpr int kColumns = std::size(columns);
  for (int lane = 0; lane < lanes; ++lane) {
    const float rails[] = {lane == 0 ? 1 : 0.5f, 0, 0, lane == lanes - 1 ? 1 : 0.5f};
    for (std::size_t row = 0; row < points.size(); ++row)
      for (int column = 0; column < kColumns; ++column) {
        const float across = (static_cast<float>(lane) + columns[column]) / static_cast<float>(lanes);
        MeshBuilder::Vertex vertex;
        vertex.position = points[row].position + points[row].side * (trackWidth * (across - 0.5f));
        vertex.uv[0] = {across, 1 - points[row].progress, rails[column], lane % 2 ? 1.0f : 0.0f};
        const int right = to.AddVertex(vertex), left = right - 1;
        if (row == 0 || column == 0) continue;
        to.AddTriangle(left - kColumns, right - kColumns, left);
        to.AddTriangle(right - kColumns, right, left);
      }
  }
}

}  // namespace lumaro
