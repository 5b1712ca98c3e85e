#include "game/ui/shapes/GradientCore.h"

#include "game/ui/shapes/RadialGradient.h"
#include "game/ui/shapes/ShapeGrid.h"

namespace lumaro {

// These lists are reused, because an animated gradient is drawn again in each frame.
struct GridLines {
  std::vector<GridLine> columns, rows;
};
static Static<GridLines> gridLines;

// Adds a line of vertices at each key of the gradient, because the colour between two vertices is interpolated
// linearly.
static void AddKeys(std::vector<GridLine>& lines, const Gradient& gradient, bool reversed) {
  auto add = [&](float time) {
    const float share = reversed ? 1 - time : time;
    const auto after = std::ranges::lower_bound(lines, share, {}, &GridLine::share);
    if (after == lines.begin() || after == lines.end() || after->share == share) return;
    const GridLine before = *std::prev(after);
    lines.insert(after, {Along(before.at, after->at, (share - before.share) / (after->share - before.share)), share});
  };
  for (const Gradient::ColorKey& key : gradient.colors) add(key.time);
  for (const Gradient::AlphaKey& key : gradient.alphas) add(key.time);
}

void GradientCore::OnPopulateMesh(MeshBuilder& mesh) {
  const Rect place = Area().Rect();
  if (gradientDirection == Direction::Radial)
    return PopulateRadialMesh(
        mesh, place.Size(), radialCenterFraction, std::max(1, numHorizontalSegments), gradient, OuterUv());

  const TurnedPicture picture(image->Picture().get(), UVSets::Normal, IsSliced());
  const SpriteBorder border = Border();
  Stretch across = picture.Across(place.x, place.Max().x), upwards = picture.Upwards(place.y, place.Max().y);
  std::tie(across.startCap, across.endCap, upwards.startCap, upwards.endCap) =
      std::tie(border.left, border.right, border.bottom, border.top);
  auto& [columns, rows] = *gridLines;
  across.WriteLines(columns);
  upwards.WriteLines(rows);
  const bool horizontal = gradientDirection == Direction::Horizontal;
  AddKeys(horizontal ? columns : rows, gradient, gradientReversed);
  AddGrid(mesh, columns, rows, [&](GridLine column, GridLine row) {
    const float share = horizontal ? column.share : row.share;
    const Color color = gradient.Evaluate(gradientReversed ? 1 - share : share);
    return GridPoint{
        {column.at, row.at}, IsSliced() ? color : Tinted(color, image->Tint()), picture.Uv({column.share, row.share})};
  });
}

void GradientCircleCore::OnPopulateMesh(MeshBuilder& mesh) {
  if (segments < 1) return;
  const Vec2 half = Area().Rect().Size() * 0.5f, pushed = Heading(segmentSize * kDegree / 2) * innerOffset;
  const Rect around{-half.x, -half.y, 2 * half.x, 2 * half.y};
  std::vector<GridLine> rings = Stretch{innerRadius, 1}.Lines();
  AddKeys(rings, gradient, flipGradient);
  AddGrid(mesh, Stretch{0, segmentSize * kDegree}.Lines(segments), rings, [&](GridLine angle, GridLine ring) {
    const Vec2 position = pushed + Heading(angle.at) * half * ring.at;
    const Color color = gradient.Evaluate(flipGradient ? 1 - ring.share : ring.share);
    return GridPoint{position, Tinted(color, image->Tint()), PointIn(OuterUv(), ShareIn(around, position))};
  });
}

}  // namespace lumaro
