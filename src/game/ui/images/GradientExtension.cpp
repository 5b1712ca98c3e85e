#include "game/ui/images/GradientExtension.h"

#include "game/ui/shapes/ShapeGrid.h"

namespace lumaro {

void GradientExtension::SetColours(Color newTopLeft, Color newTopRight, Color newBottomLeft, Color newBottomRight) {
  topLeft = newTopLeft;
  topRight = newTopRight;
  bottomLeft = newBottomLeft;
  bottomRight = newBottomRight;
  Redraw();
}

void GradientExtension::OnPopulateMesh(MeshBuilder& mesh) {
  const Rect all = BoundsOf(mesh);
  for (MeshBuilder::Vertex& vertex : mesh.vertices)
    vertex.color = Tinted(
        BetweenCorners(topLeft, topRight, bottomLeft, bottomRight, ShareIn(all, vertex.position.xy())), image->Tint());
}

}  // namespace lumaro
