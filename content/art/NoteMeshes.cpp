#include "art/NoteMeshes.h"

#include <array>

#include "art/NoteShape.h"
#include "engine/render/Mesh.h"

namespace lumaro {

namespace {

// All lengths are in widths of a lane. The area of a note is 1 wide and 1.2 long: the body, and the glow around it.
constexpr float kWidth = 0.86f, kLength = 0.9f, kHeight = 0.13f, kCorner = 0.16f, kGlow = 0.15f;
constexpr float kSpace = kLength + 2 * kGlow, kGlowWidth = kWidth + 2 * kGlow;
constexpr float kTailWidth = 0.54f, kTailInner = 0.34f, kTailHeight = 0.09f;

struct Tone {
  Color core, main, edge, side;
};
constexpr Tone kWarm{light::kLampCore, light::kLamp, light::kLampEdge, Rgb(0x8a4a1c)};
constexpr Tone kCool{light::kMoonCore, light::kMoon, light::kMoonEdge, Rgb(0x1d3f7a)};

Color Faded(Color color, float alpha) { return {color.r, color.g, color.b, alpha}; }

// Adds the light that a body casts on the track.
void AddGlow(NoteShape& shape, float middle, float length, float width, float corner, Color color) {
  shape.lit = 0;
  const float alphas[] = {0.5f, 0.26f, 0.1f, 0.025f, 0};
  NoteShape::Edge inner = NoteShape::Slab(middle, length, width, corner);
  for (int i = 1; i < 5; ++i) {
    float grow = kGlow * static_cast<float>(i) / 4;
    NoteShape::Edge outer = NoteShape::Slab(middle, length + 2 * grow, width + 2 * grow, corner + grow);
    shape.Band({outer, 0, Faded(color, alphas[i])}, {inner, 0, Faded(color, alphas[i - 1])});
    inner = std::move(outer);
  }
}

// Adds a thick piece of paper with a lamp in it.
void AddSlab(NoteShape& shape, float middle, const Tone& tone) {
  AddGlow(shape, middle, kLength, kWidth, kCorner, tone.main);
  auto edge = [middle](float inset) {
    return NoteShape::Slab(middle, kLength - 2 * inset, kWidth - 2 * inset, kCorner - inset * 0.6f);
  };
  const NoteShape::Edge outer = edge(0), rim = edge(0.022f), border = edge(0.044f), line = edge(0.088f),
                        plate = edge(0.11f);
  shape.lit = 0.2f;
  shape.Band({outer, 0, tone.side}, {outer, kHeight * 0.75f, Mixed(tone.side, tone.edge, 0.8f)});
  shape.Band(
      {outer, kHeight * 0.75f, Mixed(tone.side, tone.edge, 0.8f)}, {rim, kHeight, Mixed(tone.edge, tone.main, 0.35f)});
  shape.gilded = 1;
  shape.Band({rim, kHeight, Mixed(tone.edge, tone.main, 0.5f)}, {border, kHeight, tone.main});
  shape.Band({border, kHeight, tone.main}, {line, kHeight, tone.main});
  shape.gilded = 0;
  shape.Band({line, kHeight, Mixed(tone.edge, tone.core, 0.6f)}, {plate, kHeight, Mixed(tone.edge, tone.core, 0.7f)});
  shape.Fill({plate, kHeight, tone.core});
}

// Adds a strip of light between two positions. It has enough rows to bend with the track.
void AddTail(NoteShape& shape, float from, float to) {
  constexpr int kRows = 24;
  const Color nearTop = Rgb(0xffc765), farTop = light::kLampEdge, side = Rgb(0xc97b30), nearInner = light::kLampCore,
              farInner = light::kLamp;
  auto strip = [&](float z0, float y0, float z1, float y1, Color near0, Color far0, Color near1, Color far1) {
    for (int row = kRows - 1; row >= 0; --row) {
      float a = static_cast<float>(row) / kRows, b = static_cast<float>(row + 1) / kRows;
      shape.Quad({from + (to - from) * a, y0, z0}, {from + (to - from) * b, y0, z0}, {from + (to - from) * b, y1, z1},
                 {from + (to - from) * a, y1, z1}, Mixed(near0, far0, a), Mixed(near0, far0, b), Mixed(near1, far1, b),
                 Mixed(near1, far1, a));
    }
  };
  const float edge = kTailWidth / 2, inner = kTailInner / 2;
  for (float way : {-1.0f, 1.0f}) {
    shape.lit = 0;
    strip(way * (edge + kGlow), 0, way * (edge + kGlow * 0.4f), 0, Faded(light::kLamp, 0), Faded(light::kLamp, 0),
          Faded(light::kLamp, 0.12f), Faded(light::kLamp, 0.12f));
    strip(way * (edge + kGlow * 0.4f), 0, way * edge, 0, Faded(light::kLamp, 0.12f), Faded(light::kLamp, 0.12f),
          Faded(light::kLamp, 0.45f), Faded(light::kLamp, 0.45f));
    shape.lit = 0.2f;
    strip(way * edge, 0, way * edge, kTailHeight, Rgb(0x8a4a1c), Rgb(0x8a4a1c), side, side);
    strip(way * edge, kTailHeight, way * inner, kTailHeight, nearTop, farTop, nearTop, farTop);
  }
  strip(-inner, kTailHeight, inner, kTailHeight, nearInner, farInner, nearInner, farInner);
}

// The half-round end of a hold's tail: its visible length, and the width of the glow around it.
constexpr float kEnd = kTailWidth * 0.4f, kEndGlow = 0.09f;

void AddTailEnd(NoteShape& shape, float at) {
  constexpr int kSteps = 10;
  auto arc = [at](float width, float length) {
    NoteShape::Edge edge;
    for (int i = 0; i <= kSteps; ++i) {
      float angle = 3.1415927f * static_cast<float>(i) / kSteps;
      edge.push_back({at + std::sin(angle) * length, std::cos(angle) * width / 2});
    }
    return edge;
  };
  const NoteShape::Edge tip = arc(kTailWidth, kEnd);
  auto glow = [&](const NoteShape::Edge& outer, const NoteShape::Edge& inner, float outerAlpha, float innerAlpha) {
    const Color out = Faded(light::kLamp, outerAlpha), in = Faded(light::kLamp, innerAlpha);
    for (int i = 0; i < kSteps; ++i)
      shape.Quad({outer[i].x, 0, outer[i].y}, {outer[i + 1].x, 0, outer[i + 1].y}, {inner[i + 1].x, 0, inner[i + 1].y},
                 {inner[i].x, 0, inner[i].y}, out, out, in, in);
  };
  const NoteShape::Edge middle = arc(kTailWidth + 0.8f * kGlow, kEnd + 0.4f * kEndGlow);
  shape.lit = 0;
  glow(arc(kTailWidth + 2 * kGlow, kEnd + kEndGlow), middle, 0, 0.12f);
  glow(middle, tip, 0.12f, 0.45f);
  shape.lit = 0.2f;
  shape.Fill({tip, kTailHeight, light::kLampEdge});
  shape.Fill({arc(kTailInner, kEnd - (kTailWidth - kTailInner) / 2), kTailHeight, light::kLamp});
}

constexpr std::array<Vec2, 6> kChevron{
    {{-.06f, -.28f}, {.24f, 0}, {-.06f, .28f}, {-.26f, .28f}, {.04f, 0}, {-.26f, -.28f}}};

NoteMesh Tile(std::string name, const Tone& tone) {
  NoteShape shape;
  AddSlab(shape, 0, tone);
  return {shape.Finish(std::move(name)), kGlowWidth, {{0, 1}}};
}

// The middle of the mesh is the note's start. So the empty area before the head is as long as the tail behind it.
constexpr float kHoldReach = 2;

NoteMesh Hold() {
  constexpr float kStraight = kHoldReach - kEnd - kEndGlow;
  NoteShape shape;
  shape.Reach(-kHoldReach);
  AddTailEnd(shape, kStraight);
  AddTail(shape, 0, kStraight);
  AddSlab(shape, 0, kWarm);
  auto share = [](float x) { return (x + kHoldReach) / (2 * kHoldReach); };
  return {shape.Finish("NoteHold"), kGlowWidth, {{share(-kSpace / 2), share(kSpace / 2)}, {share(kStraight), 1}}};
}

// The second kept area contains the head, and the third one the flick at the end.
NoteMesh HoldFlick() {
  constexpr float kReach = kHoldReach + kSpace / 2;
  NoteShape shape;
  shape.Reach(-kReach);
  AddTail(shape, 0, kHoldReach);
  AddSlab(shape, kHoldReach, kCool);
  AddSlab(shape, 0, kWarm);
  auto share = [](float x) { return (x + kReach) / (2 * kReach); };
  return {shape.Finish("NoteHoldFlick"),
          kGlowWidth,
          {{0, 0.001f}, {share(-kSpace / 2), share(kSpace / 2)}, {share(kHoldReach - kSpace / 2), 1}}};
}

// A dark arrow on the body, and two light ones in front of it. It points along the track, and the note rotates it.
NoteMesh Arrow() {
  constexpr float kReach = 1.1f;
  NoteShape shape;
  shape.Reach(-kReach);
  shape.Reach(kReach);
  shape.lit = 0;
  for (int i : {2, 1}) {
    NoteShape::Edge ahead = NoteShape::Cut(kChevron, 0.9f, {0.14f + 0.36f * static_cast<float>(i), 0});
    shape.Fill({ahead, 0.07f, Faded(light::kMoon, 0.8f / static_cast<float>(i))});
  }
  shape.Fill({NoteShape::Cut(kChevron, 1.15f), 0, Rgb(0x031527)});
  return {shape.Finish("NoteArrow"), kChevron[2].y * 2 * 1.15f, {{0, 1}}};
}

// The coloured edge around a body. For a hold it is as long as the hold's own mesh.
NoteMesh Outline(std::string name, float reach, std::vector<KeptArea> kept) {
  constexpr float kThick = 0.045f, kWide = kWidth + 0.05f, kLong = kLength + 0.05f;
  NoteShape shape;
  shape.Reach(-reach);
  shape.Reach(reach);
  shape.lit = 0;
  shape.Band({NoteShape::Slab(0, kLong, kWide, kCorner), 0, {}},
             {NoteShape::Slab(0, kLong - 2 * kThick, kWide - 2 * kThick, kCorner - kThick * 0.6f), 0, {}});
  return {shape.Finish(std::move(name)), kWide, std::move(kept)};
}

// The light around a note's head, as a flat mesh for the texture NoteHaze. It has a hole where the body is, because
// drawing hidden light costs as much as drawing visible light.
NoteMesh HeadHaze(std::string name) {
  constexpr float kSize = 1.3f;
  const float places[] = {0, 0.2f, 0.5f, 0.8f, 1};
  MeshBuilder builder;
  for (float along : places)
    for (float side : places)
      builder.AddVertex({(along - 0.5f) * kSize, 0, (0.5f - side) * kSize}, {}, {side, along / 2});
  for (int row = 0; row < 4; ++row)
    for (int column = 0; column < 4; ++column) {
      if ((row == 1 || row == 2) && (column == 1 || column == 2)) continue;
      int first = row * 5 + column;
      builder.AddTriangle(first, first + 5, first + 6);
      builder.AddTriangle(first + 6, first + 1, first);
    }
  Ref<Mesh> mesh = Mesh::Create(std::move(name));
  builder.Fill(*mesh);
  return {mesh, kSize, {{0, 1}}};
}

// The light along a tail. It starts where the head ends, and ends before the tail does.
NoteMesh TailHaze() {
  constexpr float kAcross = 0.9f, kStart = 0.45f, kFade = 0.8f;
  const struct {
    float along, alpha;
  } rows[] = {{0, 0},     {0.25f, 0}, {kStart, 1}, {0.5f, 1},  {0.55f, 1}, {0.6f, 1},
              {0.65f, 1}, {0.7f, 1},  {0.75f, 1},  {kFade, 1}, {1, 0}};
  MeshBuilder builder;
  for (auto [along, alpha] : rows)
    for (float side : {0.0f, 1.0f})
      builder.AddVertex({along - 0.5f, 0, (0.5f - side) * kAcross}, {1, 1, 1, alpha}, {side, 0.55f});
  for (int i = 0; i + 3 < static_cast<int>(builder.vertices.size()); i += 2) {
    builder.AddTriangle(i, i + 2, i + 3);
    builder.AddTriangle(i + 3, i + 1, i);
  }
  Ref<Mesh> mesh = Mesh::Create("NoteHoldHaze");
  builder.Fill(*mesh);
  return {mesh, kAcross, {{0, kStart}, {kFade, 1}}};
}

}  // namespace

std::vector<NoteMesh> MakeNoteMeshes() {
  std::vector<NoteMesh> all{Tile("NoteTap", kWarm), Tile("NoteFlick", kCool), Hold(), HoldFlick(), Arrow()};
  all.push_back(Outline("NoteOutline", kSpace / 2, {{0, 1}}));
  all.push_back(Outline("NoteHoldOutline", kHoldReach, all[2].kept));
  all.push_back(HeadHaze("NoteHaze"));
  all.push_back(HeadHaze("NoteArrowHaze"));
  all.push_back(TailHaze());
  return all;
}

}  // namespace lumaro
