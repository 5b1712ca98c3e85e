#include "art/RibbonMeshes.h"

#include <array>

#include "art/NoteShape.h"
#include "art/Papers.h"
#include "engine/render/Mesh.h"
#include "engine/render/Texture2D.h"

namespace lumaro {

namespace {

// All lengths are in widths of a lane. A ribbon is as wide as a note, and its outermost parts are its glow.
constexpr float kHalf = 0.45f, kTail = 0.27f, kInner = 0.17f, kHeight = 0.05f, kSlabHeight = 0.09f;
constexpr float kTurn = 6.2831853f;

// The rows of the texture with the ribbons' colours, one for each kind of piece. Neighbouring colours in a row blend
// into each other.
enum Row { Tail, Deluxe, Slab, Inner, Rim };
constexpr int kRows = Rim + 1, kTones = 8;

Color Faded(Color color, float alpha) { return {color.r, color.g, color.b, alpha}; }

std::array<Color, kTones> TonesOf(Row row) {
  using namespace light;
  const Color dark = Rgb(0x8a4a1c), side = Rgb(0xc97b30), top = Rgb(0xffc05a);
  switch (row) {
    case Tail:
      return {
          Faded(kLamp, 0),
          Faded(kLamp, 0.12f),
          Faded(kLamp, 0.42f),
          dark,
          side,
          Mixed(kLampEdge, kLamp, 0.25f),
          top,
          top};
    case Deluxe:
      return {
          Faded(kLampCore, 0),
          Faded(kLampCore, 0.16f),
          Faded(kLampCore, 0.5f),
          side,
          kLampEdge,
          kLamp,
          Mixed(kLamp, kLampCore, 0.5f),
          kLampCore};
    case Slab:
      return {
          dark,
          Mixed(dark, kLampEdge, 0.8f),
          Mixed(kLampEdge, kLamp, 0.4f),
          kLamp,
          kLamp,
          Mixed(kLampEdge, kLampCore, 0.65f),
          kLampCore,
          kLampCore};
    case Inner: {  // as bright as the body of a hold
      const Color middle = Mixed(kLamp, kLampCore, 0.4f);
      return {Mixed(kLamp, kLampCore, 0.2f), middle, middle, middle, middle, middle, middle, middle};
    }
    case Rim: break;
  }
  return {kLampCore, kLampCore, kLampCore, kLampCore, kLampCore, kLampCore, kLampCore, kLampCore};
}

// One line of a piece, from its start to its end. The lines are ordered from left to right, or from outside to inside.
struct Line {
  std::vector<Vec2> points;
  float height;
  int tone;
};

Ref<Mesh> Join(std::string name, Row row, const std::vector<Line>& lines) {
  MeshBuilder builder;
  const int length = static_cast<int>(lines[0].points.size());
  for (const Line& line : lines)
    for (Vec2 point : line.points) {
      Vec2 paint{(static_cast<float>(line.tone) + 0.5f) / kTones, (static_cast<float>(row) + 0.5f) / kRows};
      builder.AddVertex({point.x, line.height, point.y}, {}, paint);
    }
  for (int left = 0; left + length < static_cast<int>(builder.vertices.size()); left += length)
    for (int i = left; i + 1 < left + length; ++i) {
      builder.AddTriangle(i, i + 1, i + 1 + length);
      builder.AddTriangle(i + 1 + length, i + length, i);
    }
  Ref<Mesh> mesh = Mesh::Create(std::move(name));
  builder.Fill(*mesh);
  mesh->RecalculateNormals();
  return mesh;
}

// A point in the cross-section of a ribbon, which runs from its left edge to its middle.
struct Place {
  float side, height;
  int tone;
};
using Cut = std::vector<Place>;

const Cut kTailCut{
    {kHalf, 0, 0},
    {0.34f, 0, 1},
    {kTail + 0.003f, 0, 2},
    {kTail, 0.004f, 3},
    {kTail, kHeight * 0.8f, 4},
    {kTail - 0.015f, kHeight, 5},
    {kInner + 0.02f, kHeight, 6}};
const Cut kInnerCut{{kInner, 0, 0}, {kInner - 0.03f, 0, 1}};
const Cut kRimCut{{kTail + 0.012f, kHeight, 0}, {kTail - 0.03f, kHeight, 0}};

Ref<Mesh> Strip(std::string name, Row row, const Cut& cut) {
  constexpr float kLength = 0.2f;
  std::vector<Line> lines;
  auto add = [&](const Place& place, float way) {
    lines.push_back({{{0, place.side * way}, {kLength, place.side * way}}, place.height, place.tone});
  };
  for (const Place& place : cut) add(place, 1);
  for (std::size_t i = cut.size(); i-- > 0;) add(cut[i], -1);
  return Join(std::move(name), row, lines);
}

// Builds the half-round end of a ribbon, or its start if `way` is negative.
Ref<Mesh> Cap(std::string name, Row row, const Cut& cut, float way, bool filled = true) {
  constexpr int kSteps = 14;
  std::vector<Line> lines;
  auto add = [&](float radius, float height, int tone) {
    Line line{{}, height, tone};
    for (int i = 0; i <= kSteps; ++i) {
      float angle = kTurn / 2 * static_cast<float>(i) / kSteps;
      line.points.push_back({std::sin(angle) * radius * way, std::cos(angle) * radius * way});
    }
    lines.push_back(std::move(line));
  };
  for (const Place& place : cut) add(place.side, place.height, place.tone);
  if (filled) add(0, cut.back().height, cut.back().tone);
  return Join(std::move(name), row, lines);
}

// The part of the ribbon that is under the finger.
Ref<Mesh> Dot() {
  std::vector<Line> lines;
  auto add = [&](float inset, float height, int tone) {
    NoteShape::Edge edge = NoteShape::Slab(0, 0.95f - 2 * inset, 0.86f - 2 * inset, 0.16f - inset * 0.6f);
    std::ranges::reverse(edge);
    edge.push_back(edge.front());
    lines.push_back({std::move(edge), height, tone});
  };
  add(0, 0, 0);
  add(0, kSlabHeight * 0.75f, 1);
  add(0.022f, kSlabHeight, 2);
  add(0.044f, kSlabHeight, 3);
  add(0.086f, kSlabHeight, 4);
  add(0.09f, kSlabHeight, 5);
  add(0.112f, kSlabHeight, 6);
  lines.push_back({std::vector<Vec2>(lines[0].points.size()), kSlabHeight, 7});
  return Join("RibbonDot", Slab, lines);
}

// The light around a ribbon, as a flat mesh. The lower half of its texture shows the light around a head, and the upper
// half the light along the ribbon.
Ref<Mesh> Light(std::string name, float length, float width, float from, float to) {
  MeshBuilder builder;
  builder.AddVertex({0, 0, width / 2}, {}, {0, from});
  builder.AddVertex({length, 0, width / 2}, {}, {0, to});
  builder.AddVertex({length, 0, -width / 2}, {}, {1, to});
  builder.AddVertex({0, 0, -width / 2}, {}, {1, from});
  builder.AddTriangle(0, 1, 2);
  builder.AddTriangle(2, 3, 0);
  Ref<Mesh> mesh = Mesh::Create(std::move(name));
  builder.Fill(*mesh);
  return mesh;
}

}  // namespace

std::vector<RibbonPiece> MakeRibbonPieces() {
  std::vector<RibbonPiece> all;
  const struct {
    const char* name;
    Row row;
    const Cut& cut;
  } kinds[] = {{"", Tail, kTailCut}, {"Rim", Rim, kRimCut}, {"Deluxe", Deluxe, kTailCut}};
  for (auto& [name, row, cut] : kinds) {
    bool filled = row != Rim;
    all.push_back({Cap(Concat("Ribbon", name, "Front"), row, cut, -1, filled), /*keepsShape=*/true});
    all.push_back({Strip(Concat("Ribbon", name, "Repeat"), row, cut)});
    all.push_back({Cap(Concat("Ribbon", name, "End"), row, cut, 1, filled), /*keepsShape=*/true});
  }
  all.push_back({Dot(), /*keepsShape=*/true});
  all.push_back({Strip("RibbonInner", Inner, kInnerCut)});
  all.push_back({Cap("RibbonInnerEnd", Inner, kInnerCut, 1), /*keepsShape=*/true});
  // It is drawn three times as long and four times as wide.
  all.push_back({Light("RibbonHazeFront", 0.46f, 0.325f, 0.01f, 0.49f), /*keepsShape=*/true});
  all.push_back({Light("RibbonHazeRepeat", 0.2f, 2 * kHalf, 0.55f, 0.55f)});
  all.push_back({Light("RibbonHazeEnd", kHalf, 2 * kHalf, 0.55f, 0.98f), /*keepsShape=*/true});
  return all;
}

Ref<Texture2D> MakeRibbonPaint() {
  Ref<Texture2D> paint = Texture2D::Create(kTones, kRows);
  paint->SetName("RibbonPaint");
  for (int row = 0; row < kRows; ++row)
    for (int tone = 0; tone < kTones; ++tone)
      paint->Pixels()[row * kTones + tone] = Packed(TonesOf(static_cast<Row>(row))[tone]);
  return paint;
}

}  // namespace lumaro
