/*
 * Turns a kind of paper into a mesh: LookOf describes the kind with fills, edges and halos, and
 * DrawPaper lays these over each other in a ShapeMesh. Surface does this for its own rectangle
 * when its mesh is populated, with the papers that Colours picks, and then multiplies the result
 * by its tint. The setters only store a value and mark the vertices dirty. DrawPaper keeps no
 * state, so other graphics can add several surfaces to one mesh.
 */
#include "game/ui/widgets/Surface.h"

#include "engine/tween/Tweens.h"
#include "game/ui/widgets/OwnPapers.h"
#include "game/ui/widgets/SurfaceLook.h"
#include "game/ui/widgets/Theme.h"

namespace lumaro {

namespace {

constexpr float kRound = 1e6f;  // limited to half of the height

struct Look {
  std::vector<ShapeMesh::Stop> fill{};  // from the bottom or the left
  float radius = 0;
  ShapeMesh::Along along = ShapeMesh::Along::Y;
  float outline = 0;
  Color outlineColor{};
  bool cut = false;  // a light line at the upper edge
  bool shadow = false;
  bool glow = false;
  float lampEdge = 0;  // the height of the darker lower edge of a lamp
};

Color Chalk(float alpha) { return {light::kChalk.r, light::kChalk.g, light::kChalk.b, alpha}; }
Color Black(float alpha) { return {0, 0, 0, alpha}; }
Color With(Color color, float alpha) { return {color.r, color.g, color.b, alpha}; }

Look LookOf(Paper kind, float height, const Papers& papers) {
  const Color sheet = Theme::Sheet(papers), raised = Theme::Raised(papers);
  auto plain = [](Color color) { return std::vector<ShapeMesh::Stop>{{0, color}}; };
  auto fade = [](Color below, Color above) { return std::vector<ShapeMesh::Stop>{{0, below}, {1, above}}; };
  // Turns a distance from the upper edge into the position of a stop, so that a gradient keeps its
  // size on surfaces of different heights. For 220 units, a sheet 880 high gets 1 - 220 / 880 =
  // 0.75, and one lower than 220 gets 0.
  auto fromTop = [height](float units) { return height > 0 ? std::max(0.0f, 1 - units / height) : 0; };
  switch (kind) {
    case Paper::None: return {};
    case Paper::Ground: return {{{0, papers[0]}, {fromTop(1000), papers[0]}, {1, papers[1]}}};
    case Paper::Sheet:
      return {.fill = {{0, sheet}, {fromTop(220), sheet}, {1, raised}}, .radius = 56, .cut = true, .shadow = true};
    case Paper::Raised: return {.fill = fade(sheet, raised), .radius = kRound, .cut = true, .shadow = true};
    case Paper::Pressed: return {.fill = plain(sheet), .radius = kRound};
    case Paper::Off: return {.fill = plain(Theme::Off()), .radius = kRound};
    case Paper::Quiet: return {.radius = kRound, .outline = 4, .outlineColor = Chalk(0.42f)};
    case Paper::Price:
      return {.fill = fade(Mixed(papers[5], light::kChalk, 0.35f), light::kChalk), .radius = kRound, .shadow = true};
    // A row is lighter than a sheet, so that it is visible on one.
    case Paper::Row: return {.fill = plain(papers.Between(1.15f)), .radius = 36, .cut = true};
    case Paper::SelectedRow:
      return {
          .fill = fade(papers[3], papers[2]), .radius = 36, .along = ShapeMesh::Along::X, .cut = true, .shadow = true};
    case Paper::LockedRow: return {.radius = 36, .outline = 3, .outlineColor = Chalk(0.12f)};
    case Paper::Chip: return {.fill = plain(With(papers[0], 0.64f)), .radius = kRound};
    case Paper::ChosenChip: return {.fill = plain(Chalk(1)), .radius = kRound};
    case Paper::Lamp:
      return {.fill = fade(light::kLamp, light::kLampCore), .radius = kRound, .glow = true, .lampEdge = 8};
    case Paper::PressedLamp: return {.fill = fade(Rgb(0xf6bd62), light::kLamp), .radius = kRound};
    case Paper::Badge: return {.fill = plain(light::kLamp), .radius = kRound};
    case Paper::GoodBadge: return {.fill = plain(light::kGood), .radius = kRound};
    case Paper::Field: return {.fill = plain(papers[0]), .radius = 36, .outline = 4, .outlineColor = Chalk(0.42f)};
    case Paper::FocusedField:
      return {.fill = plain(papers[0]), .radius = 36, .outline = 4, .outlineColor = light::kLamp};
    case Paper::Bar: return {.fill = plain(Black(0.42f)), .radius = kRound};
    case Paper::BarFill:
      return {.fill = {{0, light::kLampEdge}, {0.6f, light::kLamp}, {1, light::kLampCore}},
              .radius = kRound,
              .along = ShapeMesh::Along::X};
    case Paper::LampFill: return {.fill = plain(light::kLamp), .radius = kRound};
    case Paper::Knob: return {.fill = plain(Chalk(0.42f)), .radius = kRound};
    case Paper::Groove: return {.fill = plain(papers[0]), .radius = kRound, .outline = 4, .outlineColor = Chalk(0.42f)};
    case Paper::LitGroove: return {.fill = plain(papers[3]), .radius = kRound};
    case Paper::Tabs: return {.fill = plain(Mixed(papers[0], Black(1), 0.12f)), .cut = true};
    case Paper::Divider: return {.fill = plain(Chalk(0.12f))};
    // The hue changes from papers[0] to papers[2] between two stops with an opacity of 0, where it
    // is invisible. The fourth stop has to stay above 0.62 to keep the order: a height of 680
    // gives fromTop(340) = 0.5, so 0.64 is used, while 1700 gives 0.8.
    case Paper::Scrim:
      return {.fill = {{0, With(papers[0], 0.88f)},
                       {0.3f, With(papers[0], 0.86f)},
                       {0.62f, With(papers[0], 0)},
                       {std::max(0.64f, fromTop(340)), With(papers[2], 0)},
                       {1, With(papers[2], 0.8f)}}};
    case Paper::Fade: return {.fill = fade(papers[0], With(papers[0], 0))};
    case Paper::SheetFade: return {.fill = fade(sheet, With(sheet, 0))};
    case Paper::Dimmer: return {.fill = plain(With(papers[0], 0.74f))};
  }
  // Each kind returns above. Only a value outside the enum gets here, and it draws nothing, like
  // Paper::None.
  return {};
}

}  // namespace

// SongRow::Apply sets the kind after each change of a row, so an unchanged kind must not cost a
// new mesh.
void Surface::SetKind(Paper value) {
  if (value == kind) return;
  kind = value;
  MarkVerticesDirty();
}

// A name on the surface itself wins over an OwnPapers, and that wins over the selected song. An
// OwnPapers with an empty name counts as none.
const Papers& Surface::Colours() const {
  if (!papers.empty()) return PapersNamed(papers);
  const auto* own = GetComponentInParent<OwnPapers>();
  return own && !own->PapersName().empty() ? PapersNamed(own->PapersName()) : Theme::CurrentPapers();
}

void Surface::SetGlow(float share) {
  if (share == glow) return;
  glow = share;
  MarkVerticesDirty();
}

// Glow falls from 1.5 to 1, which takes the halo's opacity from 0.57 to 0.38. Only Paper::Lamp
// draws this halo, so other kinds look the same throughout. Unscaled time keeps it running while
// the game's time stands still.
void Surface::LightUp() {
  const Motion& motion = Motion::kLampOn;
  ValueTo({this, &Surface::Glow}, {this, &Surface::SetGlow}, 1.0f, motion.seconds)
      .From(1.5f)
      .Ease(motion.ease)
      .Target(this)
      .Phase(UpdatePhase::Normal, /*unscaled=*/true);
}

// Draws from back to front: the halos first, so that the fill lies over them, then the edges and
// the outline on top of the fill. A negative radius stands for the radius of the kind.
void DrawPaper(ShapeMesh& shape, Paper kind, Rect rect, float radius, float glow, const Papers& papers) {
  if (rect.width <= 0 || rect.height <= 0) return;
  // These are as wide as the window. At its sides, their smooth edges would show what is behind them.
  if (kind == Paper::Ground || kind == Paper::Scrim || kind == Paper::Dimmer)
    rect = {rect.x - 2, rect.y, rect.width + 4, rect.height};
  const Look look = LookOf(kind, rect.height, papers);
  // A corner can't be rounder than half of the shorter side: kRound becomes 44 on a chip of 300 by
  // 88, and the 36 of a row becomes 20 if it is only 40 high.
  const float round = std::min(radius >= 0 ? radius : look.radius, std::min(rect.width, rect.height) / 2);
  if (look.shadow) shape.Halo({rect.x, rect.y - 12, rect.width, rect.height}, round, 32, Black(0.42f), /*depth=*/14);
  if (look.glow) shape.Halo(rect, round, 72, {1, 205 / 255.0f, 120 / 255.0f, 0.38f * glow}, /*depth=*/2);
  if (!look.fill.empty()) shape.Fill(rect, round, look.fill, look.along);
  if (look.lampEdge > 0) shape.LowerEdge(rect, round, look.lampEdge, light::kLampEdge);
  if (look.cut) shape.UpperEdge(rect, round, 3, Chalk(0.16f));
  if (look.outline > 0) shape.Outline(rect, round, look.outline, look.outlineColor);
}

void Surface::PopulateMesh(MeshBuilder& mesh) {
  ShapeMesh shape(mesh, *this);
  DrawPaper(shape, kind, Area().Rect(), radius, glow, Colours());
  const Color tint = Tint();
  // The tint is applied to the finished vertices, so it also reaches the shadow and the glow. An
  // opacity of 0.5 turns an outline's 0.42 into 0.21.
  if (tint == Color()) return;
  for (MeshBuilder::Vertex& vertex : mesh.vertices)
    vertex.color = {vertex.color.r * tint.r, vertex.color.g * tint.g, vertex.color.b * tint.b, vertex.color.a * tint.a};
}

}  // namespace lumaro
