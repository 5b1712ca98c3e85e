#include "game/componentlibrary/shapes/WonkyExtension.h"

#include "game/ui/shapes/ShapeGrid.h"

namespace lumaro {

void WonkyExtension::OnPopulateMesh(MeshBuilder& mesh) {
  const Rect all = BoundsOf(mesh);
  for (MeshBuilder::Vertex& vertex : mesh.vertices) {
    const Vec2 offset = BetweenCorners(
        topLeftOffset, topRightOffset, bottomLeftOffset, bottomRightOffset, ShareIn(all, vertex.position.xy()));
    vertex.position = vertex.position + Vec3(offset);
  }
}

}  // namespace lumaro
