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

void GradientExtension::SetGradientAsset(const Ref<GradientAsset>& asset) {
  gradientAsset = asset;
  Redraw();
}

void GradientExtension::OnPopulateMesh(MeshBuilder& mesh) {
  const Rect all = BoundsOf(mesh);
  auto colourAt = [this](Vec2 share) {
    if (const GradientAsset* shared = gradientAsset.get())
      return BetweenCorners(shared->topLeft, shared->topRight, shared->bottomLeft, shared->bottomRight, share);
    return BetweenCorners(topLeft, topRight, bottomLeft, bottomRight, share);
  };
  for (MeshBuilder::Vertex& vertex : mesh.vertices)
    vertex.color = Tinted(colourAt(ShareIn(all, vertex.position.xy())), image->Tint());
}

}  // namespace lumaro
