#include "game/ui/shapes/ShapeGrid.h"

#include "engine/ui/ImageMesh.h"

namespace lumaro {

std::vector<GridLine> Stretch::Lines(int middlePieces, int capPieces) const {
  std::vector<GridLine> lines;
  WriteLines(lines, middlePieces, capPieces);
  return lines;
}

void Stretch::WriteLines(std::vector<GridLine>& lines, int middlePieces, int capPieces) const {
  const float caps = startCap + endCap, length = std::abs(to - from);
  const float squeeze = std::copysign(caps > length ? length / caps : 1.0f, to - from);
  const GridLine innerStart{from + startCap * squeeze, startShare}, innerEnd{to - endCap * squeeze, 1 - endShare};
  lines.assign(1, startCap > 0 ? GridLine{from, 0} : innerStart);
  auto goOn = [&](GridLine end, int pieces) {
    const GridLine start = lines.back();
    for (int piece = 1; piece <= pieces; ++piece) {
      const float done = static_cast<float>(piece) / static_cast<float>(pieces);
      lines.push_back({Along(start.at, end.at, done), Along(start.share, end.share, done)});
    }
  };
  if (startCap > 0) goOn(innerStart, capPieces);
  goOn(innerEnd, middlePieces);
  if (endCap > 0) goOn({to, 1}, capPieces);
}

TurnedPicture::TurnedPicture(const Sprite* sprite, UVSets turned, bool sliced) : turn(turned) {
  if (!sprite) return;
  outer = sprite->OuterUv();
  pixels = sprite->pixels.Size();
  if (turn == UVSets::Rotate90 || turn == UVSets::Rotate270) std::swap(pixels.x, pixels.y);
  if (!sliced) return;
  const auto [left, bottom, right, top] = sprite->border;
  switch (turn) {
    case UVSets::Normal: border = sprite->border; break;
    case UVSets::Rotate90: border = {bottom, left, top, right}; break;
    case UVSets::Rotate180: border = {right, top, left, bottom}; break;
    case UVSets::Rotate270: border = {bottom, right, top, left}; break;
    case UVSets::FlipX: border = {right, bottom, left, top}; break;
    case UVSets::FlipY: border = {left, top, right, bottom}; break;
    case UVSets::Rect: break;
  }
}

Vec2 TurnedPicture::Uv(Vec2 share) const {
  const auto [u, v] = share;
  switch (turn) {
    case UVSets::Rotate90: return PointIn(outer, {v, u});
    case UVSets::Rotate180: return PointIn(outer, {1 - u, 1 - v});
    case UVSets::Rotate270: return PointIn(outer, {1 - v, u});
    case UVSets::FlipX: return PointIn(outer, {1 - u, v});
    case UVSets::FlipY: return PointIn(outer, {u, 1 - v});
    default: return PointIn(outer, share);
  }
}

Stretch TurnedPicture::Across(float from, float to) const {
  return {from, to, border.left, border.right, border.left / pixels.x, border.right / pixels.x};
}

Stretch TurnedPicture::Upwards(float from, float to) const {
  return {from, to, border.bottom, border.top, border.bottom / pixels.y, border.top / pixels.y};
}

Vec2 ShareIn(Rect rect, Vec2 point) {
  auto share = [](float way, float length) { return length > 0 ? std::clamp(way / length, 0.0f, 1.0f) : 0; };
  return {share(point.x - rect.x, rect.width), share(point.y - rect.y, rect.height)};
}

Rect BoundsOf(const MeshBuilder& mesh) {
  if (mesh.vertices.empty()) return {};
  Vec2 low = mesh.vertices[0].position.xy(), high = low;
  for (const MeshBuilder::Vertex& vertex : mesh.vertices) {
    low = {std::min(low.x, vertex.position.x), std::min(low.y, vertex.position.y)};
    high = {std::max(high.x, vertex.position.x), std::max(high.y, vertex.position.y)};
  }
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

void CropQuads(MeshBuilder& mesh, Rect window) {
  const std::vector<MeshBuilder::Vertex> whole = std::exchange(mesh.vertices, {});
  mesh.Clear();
  for (std::size_t first = 0; first + 4 <= whole.size(); first += 4) {
    const MeshBuilder::Vertex &low = whole[first], &high = whole[first + 2];
    const Rect place{
        low.position.x, low.position.y, high.position.x - low.position.x, high.position.y - low.position.y};
    const Rect uv{low.uv[0].x, low.uv[0].y, high.uv[0].x - low.uv[0].x, high.uv[0].y - low.uv[0].y};
    const Vec2 from = ShareIn(place, window.Min()), to = ShareIn(place, window.Max());
    if (from.x >= to.x || from.y >= to.y) continue;
    auto part = [&](Rect of) {
      return Rect{PointIn(of, from).x, PointIn(of, from).y, of.width * (to.x - from.x), of.height * (to.y - from.y)};
    };
    ImageMesh{mesh, low.color}.Quad(part(place), part(uv));
  }
}

}  // namespace lumaro
