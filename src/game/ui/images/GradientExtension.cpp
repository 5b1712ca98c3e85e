#include "game/ui/images/GradientExtension.h"

#include "engine/scene/RectTransform.h"

namespace lumaro {

void GradientExtension::SetColours(Color newTopLeft, Color newTopRight, Color newBottomLeft, Color newBottomRight) {
  topLeft = newTopLeft;
  topRight = newTopRight;
  bottomLeft = newBottomLeft;
  bottomRight = newBottomRight;
  MarkVerticesDirty();
}

void GradientExtension::PopulateMesh(MeshBuilder& mesh) {
  Rect area = Area().Rect();
  auto corner = [&](float x, float y, Color color) {
    MeshBuilder::Vertex vertex;
    vertex.position = {area.x + x * area.width, area.y + y * area.height, 0};
    vertex.color = {color.r, color.g, color.b, color.a * Tint().a};
    vertex.uv[0] = {x, y, 0, 0};
    return vertex;
  };
  mesh.AddQuad(corner(0, 0, bottomLeft), corner(0, 1, topLeft), corner(1, 1, topRight), corner(1, 0, bottomRight));
}

}  // namespace lumaro
