#include "game/ui/currency/LightTrail.h"

#include "engine/scene/RectTransform.h"

namespace lumaro {

void LightTrail::Follow(const Way& newWay) {
  way = newWay;
  MarkVerticesDirty();
}

void LightTrail::PopulateMesh(MeshBuilder& mesh) {
  const core::Rect rect = Area().Rect();
  const Color clear{Tint().r, Tint().g, Tint().b, 0};
  int before = -1;
  for (std::size_t i = 0; i < way.size(); ++i) {
    const Vec2 along = way[i > 0 ? i - 1 : 0] - way[std::min(i + 1, way.size() - 1)];
    if (along.Length() < 1e-3f) continue;  // the object has only just started
    const float left = 1 - static_cast<float>(i) / static_cast<float>(way.size() - 1);
    const Vec2 middle = rect.Center() + way[i],
               aside = Vec2{-along.y, along.x} * (rect.height / 2 * left / along.Length());
    const int first = mesh.AddVertex(middle - aside, clear, {});
    mesh.AddVertex(middle, {clear.r, clear.g, clear.b, Tint().a * left}, {});
    mesh.AddVertex(middle + aside, clear, {});
    for (int side = 0; side < 2 && before >= 0; ++side) {
      mesh.AddTriangle(before + side, before + side + 1, first + side + 1);
      mesh.AddTriangle(first + side + 1, first + side, before + side);
    }
    before = first;
  }
}

}  // namespace lumaro
