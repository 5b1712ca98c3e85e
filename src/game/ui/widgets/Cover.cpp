#include "game/ui/widgets/Cover.h"

#include "engine/render/Texture.h"
#include "game/ui/widgets/ShapeMesh.h"
#include "game/ui/widgets/Theme.h"

namespace lumaro {

void Cover::PopulateMesh(MeshBuilder& mesh) {
  const core::Rect rect = Area().Rect();
  core::Rect uv = UvRect();
  if (rect.width <= 0 || rect.height <= 0) return;
  // the picture is not loaded yet
  if (!MainTexture()) return ShapeMesh(mesh, *this).Fill(rect, radius, Theme::Raised());
  if (keepsRightPart) {
    const float fullWidth =
        rect.height * static_cast<float>(MainTexture()->Width()) / static_cast<float>(MainTexture()->Height());
    const float shown = std::min(1.0f, rect.width / fullWidth);
    uv = {uv.x + uv.width * (1 - shown), uv.y, uv.width * shown, uv.height};
  }
  ShapeMesh(mesh, *this).Fill(rect, radius, Tint());
  for (MeshBuilder::Vertex& vertex : mesh.vertices)
    vertex.uv[0] = {uv.x + uv.width * (vertex.position.x - rect.x) / rect.width,
                    uv.y + uv.height * (vertex.position.y - rect.y) / rect.height, 0, 0};
}

}  // namespace lumaro
