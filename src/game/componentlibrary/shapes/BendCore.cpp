#include "game/componentlibrary/shapes/BendCore.h"

namespace lumaro {

void BendCore::OnPopulateMesh(MeshBuilder& mesh) {
  if (segments < 2 || dist == 0) return;
  const Rect place = Area().Rect();
  const Vec2 half = place.Size() * 0.5f;
  const float turnPerUnit = angle * kDegree * Placement()->LocalScale().x / dist;
  const TurnedPicture picture(image->Picture().get(), uvSet, IsSliced());
  const auto columns =
      picture.Across(padding.left - half.x, half.x - padding.right).Lines(segments - 1, std::max(1, segments / 5 - 1));
  const auto rows = picture.Upwards(padding.bottom - half.y, half.y - padding.top).Lines();
  AddGrid(mesh, columns, rows, [&](GridLine column, GridLine row) {
    const Vec2 flat = place.Center() + Vec2{column.at, row.at};
    return GridPoint{Rotated(flat, column.at * turnPerUnit), image->Tint(), picture.Uv({column.share, row.share})};
  });
}

}  // namespace lumaro
