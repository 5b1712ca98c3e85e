#include "game/componentlibrary/shapes/StarburstCore.h"

#include "game/ui/shapes/ShapeGrid.h"

namespace lumaro {

void StarburstCore::OnPopulateMesh(MeshBuilder& mesh) {
  const int stripes = std::max(1, stripeCount);
  auto tip = [this](int ray) {
    return Heading(360 * kDegree * static_cast<float>(ray) / static_cast<float>(numSegments)) * radius;
  };
  for (int ray = 0; ray < numSegments; ++ray) {
    auto u = [&](float inStripe) {
      return (static_cast<float>(ray % stripes) + inStripe) / static_cast<float>(stripes);
    };
    const int centre = mesh.AddVertex({}, image->Tint(), {u(uvBorder), uvBorder});
    mesh.AddVertex(tip(ray), image->Tint(), {u(uvBorder), 1 - uvBorder});
    mesh.AddVertex(tip(ray + 1), image->Tint(), {u(1 - uvBorder), 1 - uvBorder});
    mesh.AddTriangle(centre, centre + 2, centre + 1);
  }
}

}  // namespace lumaro
