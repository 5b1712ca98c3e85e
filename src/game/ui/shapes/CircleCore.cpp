#include "game/ui/shapes/CircleCore.h"

namespace lumaro {

void CircleCore::SetAngleAndSize(float angle, float size, float pivot) {
  segmentSize = size;
  SetStartAngle(angle - size * pivot);
}

void CircleCore::OnPopulateMesh(MeshBuilder& mesh) {
  const Vec2 half = Area().Rect().Size() * 0.5f;
  if (segments < 1 || half.x <= 0) return;
  const float degrees = segmentSize * (observeFillAmount ? image->FillAmount() : 1);
  const float start = startAngle * kDegree, end = start + (anticlockwise ? -degrees : degrees) * kDegree;
  const TurnedPicture picture(image->Picture().get(), uvSet, IsSliced());
  const bool closed = degrees >= 360;

  Stretch around = picture.Across(start, end);
  const float middleDiameter = half.x * (1 + innerRadius);
  for (float* cap : {&around.startCap, &around.endCap})
    *cap = closed ? 0 : 2 * std::asin(std::min(1.0f, *cap / middleDiameter));
  const bool keepsBorders = uvSet != UVSets::Rect && IsSliced();
  const Vec2 pushed = closed && keepsBorders ? Vec2{} : Heading((start + end) / 2) * innerOffset;
  const Rect whole{-half.x, -half.y, 2 * half.x, 2 * half.y};
  const std::vector<GridLine> rings = picture.Upwards(half.x * innerRadius, half.x).Lines();
  AddGrid(mesh, around.Lines(segments, std::max(2, segments / 10)), rings, [&](GridLine angle, GridLine ring) {
    const Vec2 position = pushed + Heading(angle.at) * half * (ring.at / half.x);
    return GridPoint{position, image->Tint(),
                     picture.Uv(uvSet == UVSets::Rect ? ShareIn(whole, position) : Vec2{angle.share, ring.share})};
  });
}

}  // namespace lumaro
