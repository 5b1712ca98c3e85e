/*
 * Turns a seed into the shape of a layered paper picture and paints it pixel by pixel. FromSeed
 * fills in the shape once, and the other methods only read it, so a box can be painted at several
 * sizes. Paint gets colours from Tone and LampTone, holes from RoofAt or CanyonAt, land from
 * RidgeAt and the figure's place from FigureIn. Sheet 0 is nearest, sheet 4 farthest, and tone 5
 * lies behind them. Lengths in the painting are shares of the picture's shorter side, and y points
 * down, so smaller values are higher.
 */
#include "art/LightBox.h"

#include <array>

#include "art/Figures.h"

namespace lumaro {

namespace {

constexpr float kTurn = 6.2831853f;

// Rounds down, not towards zero, so negative values repeat without a break: -0.25 gives 0.75.
// Angles above the lamp are negative and need this.
float Fraction(double value) { return static_cast<float>(value - std::floor(value)); }
// Scatters a value to a share that depends on nothing else, so a tower or peak keeps its height in
// every column and uses up no number of Chance.
float Hash(double value) { return Fraction(std::sin(value) * 43758.5); }

// `from` may be greater than `to`, which makes the step fall: Smooth(.02, -.02, v) is 0 at v =
// .02, half at 0 and 1 at -.02. The two must differ.
float Smooth(float from, float to, float value) {
  float t = std::clamp((value - from) / (to - from), 0.0f, 1.0f);
  return t * t * (3 - 2 * t);
}

// The mulberry32 generator. Unsigned overflow wraps, so a seed gives the same sequence everywhere.
// Each call moves the state on, so it must be passed on by reference.
class Chance {
 public:
  explicit Chance(std::uint32_t seed) : state(seed) {}
  float operator()() {
    state += 0x6D2B79F5;
    std::uint32_t t = (state ^ state >> 15) * (1 | state);
    t = (t + (t ^ t >> 7) * (61 | t)) ^ t;
    return static_cast<float>((t ^ t >> 14) / 4294967296.0);
  }
  // Uses up one number whatever the count is, so lists of different lengths don't shift the
  // numbers after them.
  int Below(int count) { return static_cast<int>((*this)() * static_cast<float>(count)); }

 private:
  std::uint32_t state;
};

using Figure = LightBox::Figure;
using Ground = LightBox::Ground;
using Roof = LightBox::Roof;

// FromSeed picks by position, so adding, removing or moving an entry changes the figures of
// existing seeds.
std::vector<Figure> FiguresOn(Ground ground) {
  switch (ground) {
    case Ground::Dunes: return {Figure::Kites, Figure::Tree, Figure::House, Figure::Balloon};
    case Ground::Peaks: return {Figure::House, Figure::Beacon, Figure::Birds, Figure::Kites};
    case Ground::Towers: return {Figure::Balloon, Figure::Kites, Figure::Birds};
    case Ground::Firs: return {Figure::Birds, Figure::Balloon, Figure::House};
    case Ground::Waves:
    case Ground::None: break;
  }
  return {Figure::Boat, Figure::Beacon, Figure::Birds, Figure::Balloon};
}

}  // namespace

LightBox LightBox::FromSeed(int seed, const Papers& papers) { return FromSeed(seed, papers, Wishes()); }

// The order of the random numbers must never change, because the covers would change with it.
LightBox LightBox::FromSeed(int seed, const Papers& papers, const Wishes& wishes) {
  // Negative seeds wrap around. The factor is odd, so different seeds stay different.
  Chance chance(static_cast<std::uint32_t>(seed) * 7919);
  LightBox box;
  // The box keeps only the address, so the papers must outlive it.
  box.papers = &papers;
  // Roof, ground and figure are drawn even when they are wished for. A wish here still moves later
  // numbers if its case below draws a different amount: Ring draws none, Petal three.
  Roof anyRoof = static_cast<Roof>(chance.Below(7));
  Ground anyGround = static_cast<Ground>(1 + chance.Below(5));
  box.roof = wishes.roof.value_or(anyRoof);
  box.ground = wishes.ground.value_or(anyGround);
  std::vector<Figure> figures = FiguresOn(box.ground == Ground::None ? anyGround : box.ground);
  Figure anyFigure = figures[chance.Below(static_cast<int>(figures.size()))];
  box.figure = wishes.figure.value_or(anyFigure);

  // Whole numbers let the pattern close where the angle jumps from half a turn to minus half a
  // turn. A fraction would leave a visible seam there.
  auto count = [&](int from, int range) { return static_cast<float>(from + chance.Below(range)); };
  switch (box.roof) {
    case Roof::Ring: break;
    case Roof::Petal:
      box.roofCount = count(5, 7);
      box.roofDepth = .07f + .08f * chance();
      box.roofPhase = chance() * 6;
      break;
    case Roof::Scallop:
      box.roofCount = count(8, 8);
      box.roofDepth = .16f;
      box.roofPhase = chance() * 6;
      break;
    case Roof::Facet:
      box.roofCount = count(5, 4);
      // Turns radians into shares of one side, the measure RoofAt adds for each sheet. With 6
      // sides, .12 radians become .12 * 6 / 6.283 = .115 of a side. The count must be drawn first.
      box.roofDepth = (.12f + .25f * chance()) * box.roofCount / kTurn;
      break;
    case Roof::Burst:
      box.roofCount = count(9, 8);
      box.roofDepth = .3f;
      box.roofPhase = chance();
      break;
    case Roof::Arch: box.roofDepth = 1.6f + chance(); break;
    // The count is a frequency along the height here, with nothing to close, so it needn't be
    // whole.
    case Roof::Canyon:
      box.roofCount = 1.2f + chance();
      box.roofPhase = chance() * 6;
      break;
  }
  switch (box.ground) {
    case Ground::None: break;
    case Ground::Waves: box.groundFrequency = (1.5f + chance() * 2) * kTurn; break;
    case Ground::Dunes:
      box.groundFrequency = .7f + chance() * .6f;
      box.groundPhase = chance();
      break;
    case Ground::Peaks:
    case Ground::Towers:
    case Ground::Firs:
      box.groundFrequency = box.ground == Ground::Peaks ? 3.2f : 9;
      box.groundPhase = chance() * 100;
      break;
  }
  // A fulfilled wish draws no number, so the values after it change too.
  auto wished = [&](const std::optional<float>& wish, float from, float range) {
    return wish ? *wish : from + range * chance();
  };
  box.x = wished(wishes.x, .3f, .4f);
  box.y = wished(wishes.y, .32f, .16f);
  box.radius = wished(wishes.radius, .11f, .07f);
  box.grow = wished(wishes.grow, 1.38f, .16f);
  box.near = wished(wishes.near, .04f, .05f);
  box.floor = wishes.floor;
  box.figureSize = wishes.figureSize;
  // The figure stands on the side with more room: with the lamp at .6, it gets a place from .48 to
  // .58.
  float side = box.x > .5f ? -1.0f : 1.0f;
  box.figureX = wishes.figureX ? *wishes.figureX : box.x + side * (.02f + .1f * chance());
  return box;
}

// The sheets are lit from the lamp outwards.
Color LightBox::Tone(int sheet) const {
  // With litSheets = 2, tones 5, 4 and 3 are lit and the rest sink almost to the darkest paper.
  // With 0, even tone 5 is unlit.
  if (litSheets > 0 && 5 - sheet <= litSheets) return papers->Between(static_cast<float>(sheet) - dimmedBy);
  return Mixed((*papers)[sheet], (*papers)[0], .88f);
}

Color LightBox::LampTone() const {
  if (litSheets == 0) return Mixed((*papers)[1], (*papers)[2], .6f);
  return dimmedBy > 0 ? Tone(5) : light::kLampCore;
}

// Returns the hole's edge at an angle as a factor of its radius. The sheet's number shifts most
// patterns, so that the edges of the layers don't line up.
float LightBox::RoofAt(float angle, int sheet) const {
  float k = static_cast<float>(sheet), n = roofCount;
  switch (roof) {
    case Roof::Ring:
    case Roof::Canyon: return 1;
    case Roof::Petal: return 1 + roofDepth * std::cos(n * angle + roofPhase + k * .5f);
    // The sine's absolute value repeats every half turn, so halving the angle gives n bumps. The
    // factor runs from .904 to 1.064.
    case Roof::Scallop: return 1 + roofDepth * (std::abs(std::sin(n * angle / 2 + roofPhase + k * .25f)) - .6f);
    case Roof::Facet:
      // The distance to a straight side is its middle's distance divided by the cosine of the
      // angle from that middle. With 6 sides, it is .97 at the middle and 1.12 at the corners.
      return 1.12f * std::cos(kTurn / n / 2) /
             std::cos((Fraction(angle * n / kTurn + k * roofDepth) - .5f) * kTurn / n);
    case Roof::Burst: return .86f + roofDepth * std::abs(Fraction(angle * n / kTurn + roofPhase + k * .5f) * 2 - 1);
    case Roof::Arch:
      // A half circle above and a box below, with walls one radius to each side and its floor
      // roofDepth radii down. At angle 0 both give 1, so they join smoothly.
      return std::sin(angle) <= 0 ? 1 : std::min(1 / std::abs(std::cos(angle)), roofDepth / std::abs(std::sin(angle)));
  }
  return 1;
}

// Height and result are in radii of the hole. The half width stays between .73 and 1.17, so the
// canyon never closes, and `side` makes its walls differ.
float LightBox::CanyonAt(float height, int sheet, float side) const {
  float k = static_cast<float>(sheet);
  return .95f + .16f * std::sin(height * roofCount + roofPhase + k * 1.9f + side) +
         .06f * std::sin(height * roofCount * 2.7f + k * 3.1f + side * 2);
}

// Returns how far the land is from its sheet's base line. Negative values rise.
float LightBox::GroundAt(float at, int sheet) const {
  float k = static_cast<float>(sheet), f = groundFrequency, p = groundPhase;
  switch (ground) {
    case Ground::None: break;
    case Ground::Waves: return .035f * std::sin(at * f + k * 2.1f) + .012f * std::sin(at * f * 2.3f + k * 4);
    case Ground::Dunes: {
      // A long slope over 70% of each dune, then a steep one. Both parts reach 1 at u = .7 and 0
      // at the ends, so the line has no steps.
      float u = Fraction(at * f + k * .37f + p);
      return .05f - .1f * (u < .7f ? std::sin(u / .7f * kTurn / 4) : std::cos((u - .7f) / .3f * kTurn / 4));
    }
    case Ground::Peaks: {
      float u = at * f + k * 1.7f + 10, i = std::floor(u);
      // Odd points reach only a quarter of the height, so summits and valleys alternate, with
      // straight slopes between them.
      auto peak = [&](float j) { return Hash((j + k * 31) * 127.1 + p) * (static_cast<int>(j) & 1 ? .25f : 1.0f); };
      return .05f - .17f * (peak(i) + (peak(i + 1) - peak(i)) * (u - i));
    }
    // Rounding down gives one height to a whole stretch, which makes flat roofs about .11 wide.
    case Ground::Towers: return .04f - .15f * Hash((std::floor(at * f + k * .43f + 20) + k * 17) * 91.7 + p);
    case Ground::Firs: {
      float u = at * (f - k * .6f) + k * .4f + 20, i = std::floor(u);
      // Each tree is a triangle in the middle of its stretch. It ends .4 from the middle, which
      // leaves flat land between trees.
      return .03f - (.05f + .1f * Hash((i + k * 13) * 71.3 + p)) * std::max(0.0f, 1 - std::abs(u - i - .5f) * 2.5f);
    }
  }
  return 0;
}

// Sheet 4 starts just below the lamp and sheet 0 at the floor. With the farthest line at .45 and
// the floor at .9, sheet 3 lies at .45 + .45 * .2 = .54. `sheet` must be 0 to 4. Nearer land is
// also rougher, by 1.35 against .71.
float LightBox::RidgeAt(float at, int sheet, Vec2 size) const {
  constexpr float kDepth[] = {1, .68f, .42f, .2f, 0};
  const float farthest = y * size.y + near;
  return farthest + (floor * size.y - farthest) * kDepth[sheet] +
         GroundAt(at, sheet) * (1.35f - static_cast<float>(sheet) * .16f);
}

core::Rect LightBox::FigureIn(Vec2 size) const {
  if (figure == Figure::None) return {};
  const Outline outline = OutlineOf(figure);
  const float stand = figureX * size.x;
  float floorBelow = ground == Ground::None ? y * size.y + radius : RidgeAt(stand, 3, size);
  // Towers differ much in height, so the figure stands on the highest one below it.
  if (ground == Ground::Towers)
    for (float share : {-1.0f, -.5f, .5f, 1.0f})
      floorBelow = std::min(floorBelow, RidgeAt(stand + share * outline.High().x * figureSize, 3, size));
  // The foot goes slightly below the edge of sheet 3, which is painted later and hides it.
  const Vec2 foot{stand, floorBelow + .004f};
  const Vec2 low = foot + outline.Low() * figureSize, high = foot + outline.High() * figureSize;
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

std::vector<std::uint32_t> LightBox::PaintFigure(int width, int height) const {
  const Outline outline = OutlineOf(figure);
  const Vec2 low = outline.Low(), size = outline.High() - low;
  const float pixel = size.x / static_cast<float>(width);
  std::vector<std::uint32_t> pixels;
  // Starts with the bottom row, the same order as in Paint.
  for (int row = height - 1; row >= 0; --row) {
    const float middle = low.y + size.y * (static_cast<float>(row) + .5f) / static_cast<float>(height);
    for (float coverage : outline.CoverageOfRow({low.x + pixel / 2, middle}, pixel, width))
      pixels.push_back(Packed({1, 1, 1, coverage}));
  }
  return pixels;
}

std::vector<std::uint32_t> LightBox::Paint(int width, int height) const {
  const float shorter = static_cast<float>(std::min(width, height)), pixel = .7f / shorter;
  const Vec2 size{static_cast<float>(width) / shorter, static_cast<float>(height) / shorter},
      lamp{x * size.x, y * size.y};
  std::array<Color, 6> tone;
  for (int k = 0; k < 6; ++k) tone[k] = Tone(k);
  const Color lampTone = LampTone(), shadow = Mixed((*papers)[0], {0, 0, 0, 1}, .35f),
              dark = Mixed((*papers)[1], (*papers)[0], .35f);

  const Outline before = OutlineOf(figure);
  const core::Rect standing = FigureIn(size);

  std::array<float, 5> holes;
  // Each nearer hole is `grow` times larger. A radius of .14 and a growth of 1.4 give .147 for
  // sheet 4 and .565 for sheet 0.
  for (int k = 0; k < 5; ++k) holes[k] = radius * 1.05f * std::pow(grow, 4 - static_cast<float>(k));
  std::vector<std::array<float, 5>> ridges(width);
  for (int column = 0; column < width; ++column)
    for (int k = 0; k < 5; ++k)
      ridges[column][k] = ground == Ground::None ? 9 : RidgeAt((static_cast<float>(column) + .5f) / shorter, k, size);

  std::vector<std::uint32_t> pixels(static_cast<std::size_t>(width) * height);
  for (int row = 0; row < height; ++row)
    for (int column = 0; column < width; ++column) {
      Vec2 at{(static_cast<float>(column) + .5f) / shorter, (static_cast<float>(row) + .5f) / shorter},
          from = at - lamp;
      float distance = from.Length(), angle = std::atan2(from.y, from.x);
      Color color = Mixed(tone[5], Mixed(tone[5], tone[4], .7f), Smooth(radius, radius * 2.2f, distance));
      // The glow is negative beyond 1.1 radii, but the disc's share is at least 0 and wins there.
      color = Mixed(
          color, lampTone, std::max(Smooth(pixel, -pixel, distance - radius * .62f), 1 - distance / (radius * 1.1f)));
      // From back to front, because each sheet covers and shades what is already there.
      for (int k = 4; k >= 0; --k) {
        const float hole = holes[k];
        float open =
            roof == Roof::Canyon
                ? hole * CanyonAt(from.y / hole, k, from.x < 0 ? -1.0f : 1.0f) - std::abs(from.x)
                : hole * RoofAt(angle, k) - distance;  // positive inside the hole
        float land = ridges[column][k] - at.y;
        // Positive only inside the hole and above the land. Elsewhere there is paper.
        float gap = std::min(open, land);
        // The shadow falls downwards: at the hole's edge it is about .45 at the top and .10 at the
        // bottom. The least distance avoids dividing by zero in the lamp's middle.
        float shade =
            .55f * Smooth(.02f, -.02f, std::min(open + .009f * from.y / std::max(distance, .001f), land + .009f));
        Color paper = Mixed(tone[k], tone[k + 1], .4f * Smooth(hole * 2.2f, hole * .8f, distance));
        // The cut edge of the paper.
        paper = Mixed(paper, Mixed(tone[k], tone[k + 1], .85f), .8f * Smooth(.0035f, .0015f, std::abs(gap)));
        color = Mixed(Mixed(color, shadow, shade), paper, Smooth(pixel, -pixel, gap));
        // Painted after sheet 4 and before sheet 3, so nearer sheets can cover the figure.
        // Dividing by figureSize turns the place and the pixel into the outline's units.
        if (k == 4 && standing.Contains(at))
          color =
              Mixed(color, dark,
                    before.Coverage(before.Low() + (at - standing.Min()) * (1 / figureSize), 1 / shorter / figureSize));
      }
      pixels[static_cast<std::size_t>(height - 1 - row) * width + column] = Packed(color);
    }
  return pixels;
}

}  // namespace lumaro
