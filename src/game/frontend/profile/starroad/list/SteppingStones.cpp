#include "game/frontend/profile/starroad/list/SteppingStones.h"

#include "engine/scene/RectTransform.h"
#include "game/ui/widgets/ShapeMesh.h"
#include "game/ui/widgets/Theme.h"

namespace lumaro {

void SteppingStones::PopulateMesh(MeshBuilder& mesh) {
  constexpr float kDistance = 54;  // between two stones, in canvas units
  constexpr Vec2 kStone{62, 34};
  const core::Rect rect = Area().Rect();
  const auto* row = As<RectTransform>(Placement()->Parent());
  const float wholeWay = row->Rect().height * (1 - Area().AnchorMin().y);
  const float count = std::max(1.0f, std::nearbyint(wholeWay / kDistance)), step = wholeWay / count;
  const ShapeMesh::Stop unlitStone[] = {{0, Rgb(0x000000, .5f)}},
                        litStone[] = {{0, light::kLampEdge}, {.55f, light::kLamp}, {1, light::kLampCore}};
  ShapeMesh shape(mesh, *this);
  for (int i = 0; (static_cast<float>(i) + .5f) * step < rect.height; ++i) {
    const float aside = i % 2 == 0 ? 11.0f : -11.0f, width = kStone.x - (i % 3 == 0 ? 8.0f : 0.0f);
    const Rect stone{rect.Center().x + aside - width / 2, rect.y + (static_cast<float>(i) + .5f) * step - kStone.y / 2,
                     width, kStone.y};
    if (lit)
      shape.Halo({stone.x, stone.y - 4, stone.width, stone.height}, kStone.y / 2, 12, Rgb(0x000000, .5f), /*depth=*/8);
    shape.Fill(stone, kStone.y / 2, lit ? std::span<const ShapeMesh::Stop>(litStone) : unlitStone, ShapeMesh::Along::Y);
  }
}

}  // namespace lumaro
