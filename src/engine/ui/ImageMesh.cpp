#include "engine/ui/ImageMesh.h"

#include <numbers>

namespace engine {

namespace {

constexpr int kMostTiles = 4096;  // if a tiny sprite fills a large rectangle, the tiles are enlarged

Vec2 Within(core::Rect rect, Vec2 share) { return rect.Min() + rect.Size() * share; }

core::Rect Part(core::Rect whole, Vec2 from, Vec2 to) {
  const Vec2 low = Within(whole, from), high = Within(whole, to);
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

// Returns the point where a ray leaves the unit square.
Vec2 EdgeAt(Vec2 from, float angle) {
  const Vec2 along{std::cos(angle), std::sin(angle)};
  auto reach = [](float at, float step) { return step > 1e-6f ? (1 - at) / step : step < -1e-6f ? -at / step : 1e9f; };
  const Vec2 edge = from + along * std::min(reach(from.x, along.x), reach(from.y, along.y));
  return {std::clamp(edge.x, 0.0f, 1.0f), std::clamp(edge.y, 0.0f, 1.0f)};
}

// In radians: the direction of the middle, and the whole angle.
struct Sweep {
  Vec2 center;
  float inwards, reach;
};
Sweep SweepOf(FillMethod method, int origin) {
  constexpr float quarter = std::numbers::pi_v<float> / 2;
  const Vec2 edges[] = {{0.5f, 0}, {0, 0.5f}, {0.5f, 1}, {1, 0.5f}}, corners[] = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
  const int side = std::clamp(origin, 0, 3);
  if (method == FillMethod::Radial90) return {corners[side], quarter * (0.5f - static_cast<float>(side)), quarter};
  if (method == FillMethod::Radial180) return {edges[side], quarter * (1 - static_cast<float>(side)), 2 * quarter};
  return {{0.5f, 0.5f}, quarter * (1 + static_cast<float>(side)), 4 * quarter};
}

}  // namespace

void ImageMesh::Quad(core::Rect place, core::Rect uv) {
  const int first = mesh.AddVertex(place.Min(), color, uv.Min());
  mesh.AddVertex(Vec2{place.x, place.Max().y}, color, {uv.x, uv.Max().y});
  mesh.AddVertex(place.Max(), color, uv.Max());
  mesh.AddVertex(Vec2{place.Max().x, place.y}, color, {uv.Max().x, uv.y});
  mesh.AddTriangle(first, first + 1, first + 2);
  mesh.AddTriangle(first + 2, first + 3, first);
}

void ImageMesh::Sliced(core::Rect place, core::Rect outerUv, core::Rect innerUv, SpriteBorder border, bool center) {
  auto squeeze = [](float& a, float& b, float room) {
    if (a + b > room && a + b > 0) {
      const float share = room / (a + b);
      a *= share;
      b *= share;
    }
  };
  squeeze(border.left, border.right, place.width);
  squeeze(border.bottom, border.top, place.height);
  const float x[] = {place.x, place.x + border.left, place.Max().x - border.right, place.Max().x};
  const float y[] = {place.y, place.y + border.bottom, place.Max().y - border.top, place.Max().y};
  const float u[] = {outerUv.x, innerUv.x, innerUv.Max().x, outerUv.Max().x};
  const float v[] = {outerUv.y, innerUv.y, innerUv.Max().y, outerUv.Max().y};
  for (int i = 0; i < 3; ++i)
    for (int j = 0; j < 3; ++j) {
      if ((i == 1 && j == 1 && !center) || x[i + 1] <= x[i] || y[j + 1] <= y[j]) continue;
      Quad({x[i], y[j], x[i + 1] - x[i], y[j + 1] - y[j]}, {u[i], v[j], u[i + 1] - u[i], v[j + 1] - v[j]});
    }
}

void ImageMesh::Tiled(core::Rect place, core::Rect uv, Vec2 tile) {
  if (tile.x <= 0 || tile.y <= 0) return Quad(place, uv);
  const float tiles = place.width / tile.x * (place.height / tile.y);
  if (tiles > kMostTiles) tile = tile * std::sqrt(tiles / kMostTiles);
  for (float x = 0; x < place.width; x += tile.x)
    for (float y = 0; y < place.height; y += tile.y) {
      const Vec2 size{std::min(tile.x, place.width - x), std::min(tile.y, place.height - y)};
      Quad({place.x + x, place.y + y, size.x, size.y},
           {uv.x, uv.y, uv.width * size.x / tile.x, uv.height * size.y / tile.y});
    }
}

void ImageMesh::Filled(core::Rect place, core::Rect uv, FillMethod method, int origin, bool clockwise, float amount) {
  if (amount <= 0) return;
  if (amount >= 1) return Quad(place, uv);
  if (method == FillMethod::Horizontal || method == FillMethod::Vertical) {
    const bool across = method == FillMethod::Horizontal;
    const Vec2 from = origin == 0 ? Vec2() : across ? Vec2{1 - amount, 0} : Vec2{0, 1 - amount};
    const Vec2 to = from + (across ? Vec2{amount, 1} : Vec2{1, amount});
    return Quad(Part(place, from, to), Part(uv, from, to));
  }
  // Builds triangles around the centre, with an extra edge at each corner that the angle passes.
  const Sweep sweep = SweepOf(method, origin);
  const float direction = clockwise ? -1.0f : 1.0f, start = sweep.inwards - direction * sweep.reach / 2,
              way = sweep.reach * amount;
  std::vector<float> turns{0, way};
  for (Vec2 corner : {Vec2{0, 0}, Vec2{0, 1}, Vec2{1, 1}, Vec2{1, 0}}) {
    if (corner == sweep.center) continue;
    const Vec2 to = corner - sweep.center;
    float turn = std::fmod((std::atan2(to.y, to.x) - start) * direction, 2 * std::numbers::pi_v<float>);
    if (turn < 0) turn += 2 * std::numbers::pi_v<float>;
    if (turn > 0 && turn < way) turns.push_back(turn);
  }
  std::ranges::sort(turns);
  auto vertex = [&](Vec2 share) {
    MeshBuilder::Vertex made;
    const Vec2 texture = Within(uv, share);
    made.position = Within(place, share);
    made.color = color;
    made.uv[0] = {texture.x, texture.y, 0, 0};
    return made;
  };
  for (std::size_t i = 0; i + 1 < turns.size(); ++i) {
    const Vec2 a = EdgeAt(sweep.center, start + direction * turns[i]),
               b = EdgeAt(sweep.center, start + direction * turns[i + 1]);
    mesh.AddQuad(vertex(sweep.center), vertex(clockwise ? a : b), vertex(clockwise ? b : a), vertex(sweep.center));
  }
}

}  // namespace engine
