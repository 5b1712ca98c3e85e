#include "game/ui/images/SkewRawImage.h"

#include "game/ui/shapes/ShapeGrid.h"

namespace lumaro {

void SkewRawImage::PopulateMesh(MeshBuilder& mesh) {
  if (!Picture()) return;
  auto lines = [](int subdivisions) { return Stretch{0, 1}.Lines(std::max(subdivisions, 0) + 1); };
  AddGrid(
      mesh, lines(numHorizontalSubdivisions), lines(numVerticalSubdivisions), [this](GridLine column, GridLine row) {
        const Vec2 share{column.at, row.at},
            moved = BetweenCorners(topLeftOffset, topRightOffset, bottomLeftOffset, bottomRightOffset, share);
        return GridPoint{PointIn(Area().Rect(), share + moved), Tint(), PointIn(UvRect(), share)};
      });
}

}  // namespace lumaro
