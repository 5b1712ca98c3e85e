#include "game/ui/widgets/Cover.h"

#include "game/ui/widgets/ShapeMesh.h"
#include "game/ui/widgets/Theme.h"

namespace lumaro {

void Cover::PopulateMesh(MeshBuilder& mesh) {
  const core::Rect rect = Area().Rect(), uv = UvRect();
  if (rect.width <= 0 || rect.height <= 0) return;
  // the picture is not loaded yet
  if (!MainTexture()) return ShapeMesh(mesh, *this).Fill(rect, radius, Theme::Raised());
  ShapeMesh(mesh, *this).Fill(rect, radius, Tint());
  for (MeshBuilder::Vertex& vertex : mesh.vertices)
    vertex.uv[0] = {uv.x + uv.width * (vertex.position.x - rect.x) / rect.width,
                    uv.y + uv.height * (vertex.position.y - rect.y) / rect.height, 0, 0};
}

}  // namespace lumaro
