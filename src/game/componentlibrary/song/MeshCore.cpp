#include "game/componentlibrary/song/MeshCore.h"

namespace lumaro {

void MeshCore::OnPopulateMesh(MeshBuilder& mesh) {
  if (!image->Picture()) return;
  const core::Rect area = Area().Rect(), picture = OuterUv();
  const std::vector<Vec2> points = shape.PointsIn({area.width, area.height}, image->PreserveAspect());
  if (points.empty() || points.size() != shape.Mesh->Uv(0).size()) return;
  for (std::size_t i = 0; i < points.size(); ++i) {
    const Vec4 uv = shape.Mesh->Uv(0)[i];
    mesh.AddVertex(points[i], image->Tint(), {picture.x + picture.width * uv.x, picture.y + picture.height * uv.y});
  }
  const std::span<const int> triangles = shape.Mesh->Triangles();
  mesh.triangles.assign(triangles.begin(), triangles.end());
}

}  // namespace lumaro
