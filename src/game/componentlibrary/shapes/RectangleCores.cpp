#include "game/componentlibrary/shapes/RectangleCores.h"

#include "engine/ui/ImageMesh.h"
#include "game/ui/shapes/ShapeGrid.h"

namespace lumaro {

std::optional<Rect> FrameCore::WholeSpriteOver(Rect place) {
  const Rect inner = image->Picture() ? image->Picture()->InnerUv() : Rect{}, outer = OuterUv();
  if (inner.width <= 0 || inner.height <= 0 || place.width <= 0 || place.height <= 0) return {};
  const Vec2 innerPixels =
      image->Picture()->pixels.Size() * Vec2{inner.width / outer.width, inner.height / outer.height};
  const Vec2 size =
      image->Picture()->pixels.Size() * std::min(place.width / innerPixels.x, place.height / innerPixels.y);
  const Vec2 corner = place.Center() - size * ShareIn(outer, inner.Center());
  return Rect{corner.x, corner.y, size.x, size.y};
}

void FrameCore::CalculateMinMaxUV(Rect place) {
  const std::optional<Rect> whole = WholeSpriteOver(place);
  auto uvAt = [&](Vec2 point) {
    const Vec2 share = ShareIn(*whole, point);
    return PointIn(OuterUv(), {std::clamp(share.x, 0.0f, 1.0f), std::clamp(share.y, 0.0f, 1.0f)});
  };
  MinUV = whole ? uvAt(place.Min()) : Vec2();
  MaxUV = whole ? uvAt(place.Max()) : Vec2();
}

void FrameCore::OnPopulateMesh(MeshBuilder& mesh) {
  const Rect place = Area().Rect();
  CalculateMinMaxUV(place);
  const std::optional<Rect> whole = WholeSpriteOver(place);
  if (!whole) return;
  ImageMesh{mesh, image->Tint()}.Quad(*whole, OuterUv());
  CropQuads(mesh, place);
}

void ClipCore::SetClip(float left, float right, float top, float bottom) {
  std::tie(ClipLeft, ClipRight, ClipTop, ClipBottom) = std::tie(left, right, top, bottom);
  Redraw();
}

void ClipCore::OnPopulateMesh(MeshBuilder& mesh) {
  const Rect drawn = BoundsOf(mesh);
  const Vec2 from = PointIn(drawn, {ClipLeft, ClipBottom}), to = PointIn(drawn, {1 - ClipRight, 1 - ClipTop});
  CropQuads(mesh, {from.x, from.y, to.x - from.x, to.y - from.y});
}

static Rect Extruded(Rect rect, const ExtrusionCore::ExtrusionInfo& tab) {
  using Side = ExtrusionCore::RectangleSide;
  const Vec2 start = PointIn(rect, {tab.MinPos, tab.MinPos}), length = rect.Size() * (tab.MaxPos - tab.MinPos);
  switch (tab.Side) {
    case Side::Left: return {rect.x - tab.Distance, start.y, tab.Distance, length.y};
    case Side::Right: return {rect.Max().x, start.y, tab.Distance, length.y};
    case Side::Top: return {start.x, rect.Max().y, length.x, tab.Distance};
    case Side::Bottom: break;
  }
  return {start.x, rect.y - tab.Distance, length.x, tab.Distance};
}

void ExtrusionCore::OnPopulateMesh(MeshBuilder& mesh) {
  ImageMesh quads{mesh, image->Tint()};
  quads.Quad(Area().Rect(), {});
  for (const ExtrusionInfo& tab : extrusionInfos)
    if (tab.Visible) quads.Quad(Extruded(Area().Rect(), tab), {});
  const Rect all = BoundsOf(mesh);
  for (MeshBuilder::Vertex& vertex : mesh.vertices) {
    const Vec2 uv = ShareIn(all, vertex.position.xy());
    vertex.uv[0] = {uv.x, uv.y, 0, 0};
  }
}

void SpotlightCore::OnPopulateMesh(MeshBuilder& mesh) {
  using Side = ExtrusionCore::RectangleSide;
  const Rect hole = Area().Rect(),
             wide{hole.x - extrusionLength, hole.y, hole.width + 2 * extrusionLength, hole.height};
  for (Side side : {Side::Left, Side::Top, Side::Right, Side::Bottom}) {
    const Rect band = Extruded(side == Side::Top || side == Side::Bottom ? wide : hole, {side, 0, 1, extrusionLength});
    ImageMesh{mesh, image->Tint()}.Quad(band, {OuterUv().x, OuterUv().y, 0, 0});
  }
}

}  // namespace lumaro
