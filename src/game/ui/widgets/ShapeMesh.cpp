#include "game/ui/widgets/ShapeMesh.h"

#include <numbers>

#include "core/math/Mix.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"

namespace lumaro {

namespace {

constexpr float kTurn = 2 * std::numbers::pi_v<float>;

Color Clear(Color color) { return {color.r, color.g, color.b, 0}; }

Color ColorAt(std::span<const ShapeMesh::Stop> gradient, float at) {
  if (at <= gradient.front().at) return gradient.front().color;
  for (std::size_t i = 1; i < gradient.size(); ++i)
    if (at <= gradient[i].at)
      return Mix(
          gradient[i - 1].color, gradient[i].color, (at - gradient[i - 1].at) / (gradient[i].at - gradient[i - 1].at));
  return gradient.back().color;
}

// Returns `steps` + 1 directions from the right (1, 0) to the top (0, 1).
template <int kMostSteps> std::span<const Vec2> DirectionsOf(int steps) {
  using Quarter = std::array<Vec2, kMostSteps + 1>;
  static const auto quarters = [] {
    std::array<Quarter, kMostSteps + 1> all;
    for (int count = 1; count <= kMostSteps; ++count)
      for (int i = 0; i <= count; ++i) {
        const float angle = kTurn / 4 * static_cast<float>(i) / static_cast<float>(count);
        all[count][i] = {std::cos(angle), std::sin(angle)};
      }
    return all;
  }();
  return {quarters[steps].data(), static_cast<std::size_t>(steps) + 1};
}

// Connects a closed inner and outer edge. Their points follow each other in turn.
void ConnectRing(MeshBuilder& mesh, int first, int count) {
  for (int i = 0; i < count; ++i) {
    const int a = first + 2 * i, b = first + 2 * ((i + 1) % count);
    mesh.AddTriangle(a, a + 1, b + 1);
    mesh.AddTriangle(b + 1, b, a);
  }
}

// A place where the sides of a shape bend, or where its gradient has a colour.
struct Cut {
  float height;  // from the bottom of the rectangle
  float inset;   // from the rectangle's side to that of the shape
};

// Inserts a cut at this height, unless there is one.
void CutAt(float height, std::vector<Cut>& cuts) {
  const auto above = std::ranges::lower_bound(cuts, height, {}, &Cut::height);
  if (above == cuts.begin() || above == cuts.end() || above->height - height < 1e-3f) return;
  const Cut below = above[-1];
  const float share = (height - below.height) / (above->height - below.height);
  cuts.insert(above, {height, below.inset + (above->inset - below.inset) * share});
}

}  // namespace

ShapeMesh::ShapeMesh(MeshBuilder& mesh, const Graphic& on) : mesh(mesh) {
  const Canvas* canvas = CanvasOf(on);
  pixel = 1 / std::max(canvas ? canvas->ScaleFactor() : 1, 0.01f);
}

int ShapeMesh::StepsFor(float radius) const {
  return std::clamp(static_cast<int>(std::sqrt(std::max(0.0f, radius) / pixel) * 1.6f), 1, kMostSteps);
}

ShapeMesh::EdgePoints ShapeMesh::Loop(Rect rect, float radius, int steps) {
  radius = std::clamp(radius, 0.0f, std::min(rect.width, rect.height) / 2);
  const Vec2 low = rect.Min() + Vec2{radius, radius}, high = rect.Max() - Vec2{radius, radius};
  const Vec2 corners[] = {{low.x, high.y}, high, {high.x, low.y}, low};  // clockwise from the top left
  const std::span<const Vec2> quarter = DirectionsOf<kMostSteps>(steps);
  EdgePoints loop;
  for (int corner = 0; corner < 4; ++corner)
    for (const Vec2 way : quarter) {
      // The first corner goes from the left to the top. Each other corner is turned by another right angle.
      const Vec2 turned[] = {{-way.x, way.y}, {way.y, way.x}, {way.x, -way.y}, {-way.y, -way.x}};
      loop.Add({corners[corner] + turned[corner] * radius, turned[corner]});
    }
  return loop;
}

void ShapeMesh::Band(std::span<const Edged> inner, std::span<const Edged> outer, float innerOffset, float outerOffset,
                     Color innerColor, Color outerColor) {
  const int first = static_cast<int>(mesh.vertices.size()), count = static_cast<int>(inner.size());
  for (int i = 0; i < count; ++i) {
    mesh.AddVertex(inner[i].place + inner[i].outwards * innerOffset, innerColor, {});
    mesh.AddVertex(outer[i].place + outer[i].outwards * outerOffset, outerColor, {});
  }
  ConnectRing(mesh, first, count);
}

void ShapeMesh::Fill(Rect rect, float radius, Color color) {
  const Stop one[] = {{0, color}};
  Fill(rect, radius, one, Along::Y);
}

// Cuts the shape at each colour of the gradient and at each point of the corners. This keeps the colour steps straight.
void ShapeMesh::Fill(Rect rect, float radius, std::span<const Stop> gradient, Along along) {
  if (rect.width <= 0 || rect.height <= 0) return;
  const bool upwards = along == Along::Y;
  auto turned = [upwards](Vec2 v) { return upwards ? v : Vec2{v.y, v.x}; };
  const Vec2 corner = turned(rect.Min()), size = turned(rect.Size());
  const float half = std::min(pixel, std::min(size.x, size.y)) / 2;
  const int steps = StepsFor(radius);
  radius = std::clamp(radius, half, std::min(size.x, size.y) / 2);

  std::vector<Cut> cuts;  // the corners have the same points as in Loop
  cuts.reserve(2 * (steps + 1) + gradient.size());
  for (const Vec2 way : DirectionsOf<kMostSteps>(steps))
    cuts.push_back({radius - (radius - half) * way.x, radius - (radius - half) * way.y});
  for (int i = steps; i >= 0; --i) cuts.push_back({size.y - cuts[i].height, cuts[i].inset});
  for (const Stop& stop : gradient) CutAt(stop.at * size.y, cuts);

  int previous = -1;
  for (const Cut& cut : cuts) {
    const Color color = ColorAt(gradient, cut.height / size.y);
    const int row = static_cast<int>(mesh.vertices.size());
    mesh.AddVertex(turned(corner + Vec2{cut.inset, cut.height}), color, {});
    mesh.AddVertex(turned(corner + Vec2{size.x - cut.inset, cut.height}), color, {});
    if (previous >= 0) {
      mesh.AddTriangle(previous, row, row + 1);
      mesh.AddTriangle(row + 1, previous + 1, previous);
    }
    previous = row;
  }
  // The edge fades out over one pixel.
  const EdgePoints loop = Loop(rect, radius, steps);
  const int first = static_cast<int>(mesh.vertices.size()), count = static_cast<int>(loop.count);
  for (const Edged& point : loop) {
    const Color color =
        ColorAt(gradient, upwards ? (point.place.y - rect.y) / rect.height : (point.place.x - rect.x) / rect.width);
    mesh.AddVertex(point.place - point.outwards * half, color, {});
    mesh.AddVertex(point.place + point.outwards * half, Clear(color), {});
  }
  ConnectRing(mesh, first, count);
}

void ShapeMesh::Outline(Rect rect, float radius, float width, Color color) {
  const EdgePoints loop = Loop(rect, radius, StepsFor(radius));
  const float half = pixel / 2;
  Band(loop, loop, -half, half, color, Clear(color));
  Band(loop, loop, half - width, -half, color, color);
  Band(loop, loop, -half - width, half - width, Clear(color), color);
}

void ShapeMesh::Edge(Rect rect, float radius, float width, Color color, float up) {
  EdgePoints side;
  for (const Edged& point : Loop(rect, radius, StepsFor(radius)))
    if (point.outwards.y * up > 1e-3f) side.Add(point);
  const int first = static_cast<int>(mesh.vertices.size());
  for (const Edged& point : side) {
    const Vec2 inwards{0, -up}, edge = point.place - point.outwards * (pixel / 2);
    // At round ends, the edge cannot be thicker than the shape.
    const float chord = 2 * std::abs(edge.y - rect.Center().y);
    const float reach = std::max(0.0f, std::min(width, chord) - pixel / 2);
    mesh.AddVertex(edge + point.outwards * pixel, Clear(color), {});
    mesh.AddVertex(edge, color, {});
    mesh.AddVertex(edge + inwards * reach, color, {});
    mesh.AddVertex(edge + inwards * (reach + pixel), Clear(color), {});
  }
  for (int i = 0; i + 1 < static_cast<int>(side.count); ++i)
    for (int row = 0; row < 3; ++row) {
      const int a = first + 4 * i + row, b = a + 4;
      mesh.AddTriangle(a, b, b + 1);
      mesh.AddTriangle(b + 1, a + 1, a);
    }
}

void ShapeMesh::Halo(Rect rect, float radius, float softness, Color color, float depth) {
  // Imitates a blur: half of the strength at the edge, and 0 at the distance "softness".
  constexpr struct {
    float at, share;
  } rings[] = {{-0.75f, 0.93f}, {-0.3f, 0.73f}, {0, 0.5f}, {0.25f, 0.31f}, {0.5f, 0.16f}, {0.75f, 0.06f}, {1, 0}};
  constexpr int kSteps = 6;
  auto loopAt = [&](float offset) {
    offset = std::max(offset, -std::min(rect.width, rect.height) / 2);
    return Loop({rect.x - offset, rect.y - offset, rect.width + 2 * offset, rect.height + 2 * offset},
                std::max(radius + offset, 0.0f), kSteps);
  };
  auto faded = [&](float share) { return Color{color.r, color.g, color.b, color.a * share}; };
  const float deepest = -depth / softness;
  for (std::size_t i = 0; i + 1 < std::size(rings); ++i) {
    auto [from, share] = rings[i];
    const auto [to, nextShare] = rings[i + 1];
    if (to <= deepest) continue;
    if (from < deepest) {
      share += (nextShare - share) * (deepest - from) / (to - from);
      from = deepest;
    }
    Band(loopAt(from * softness), loopAt(to * softness), 0, 0, faded(share), faded(nextShare));
  }
}

void ShapeMesh::Ring(Vec2 center, float radius, float width, Color color, float from, float turn) {
  const int steps =
      std::max(3, static_cast<int>(std::clamp(std::sqrt(radius / pixel) * 6, 12.0f, 96.0f) * std::abs(turn)));
  const float half = pixel / 2, inner = radius - width / 2, outer = radius + width / 2;
  const struct {
    float radius;
    bool seen;
  } rows[] = {{inner - half, false}, {inner + half, true}, {outer - half, true}, {outer + half, false}};
  const int first = static_cast<int>(mesh.vertices.size());
  for (int i = 0; i <= steps; ++i) {
    const float angle = kTurn * (0.25f - from - turn * static_cast<float>(i) / static_cast<float>(steps));
    const Vec2 outwards{std::cos(angle), std::sin(angle)};
    for (auto& row : rows)
      mesh.AddVertex(center + outwards * std::max(0.0f, row.radius), row.seen ? color : Clear(color), {});
  }
  for (int i = 0; i < steps; ++i)
    for (int row = 0; row < 3; ++row) {
      const int a = first + 4 * i + row, b = a + 4;
      mesh.AddTriangle(a, a + 1, b + 1);
      mesh.AddTriangle(b + 1, b, a);
    }
}

}  // namespace lumaro
