#pragma once
#include <optional>

#include "art/Papers.h"
#include "core/math/Rect.h"

namespace lumaro {

// The art of every song: a lamp behind five sheets of paper with holes. It is the song's cover, and the background
// while the song is played. The same seed always gives the same picture.
struct LightBox {
  enum class Roof { Ring, Petal, Scallop, Facet, Burst, Arch, Canyon };  // the shape of the holes
  enum class Ground { None, Waves, Dunes, Peaks, Towers, Firs };         // covers the lower part of the holes
  // A dark shape in front of the lamp. Random boxes use only the figures up to Birds. The others belong to certain
  // songs (Covers.h).
  enum class Figure {
    None,
    Boat,
    House,
    Tree,
    Beacon,
    Balloon,
    Kites,
    Birds,
    Volcano,
    Moths,
    Orchard,
    Postcard,
    Tram,
    Comet,
    Minnows,
    Carousel,
    Bicycle,
    Cat,
    Crab,
    Heron,
    Lightning,
    Moon,
    Umbrellas,
    Books,
    Windows,
    Dolls
  };

  // Values that the caller sets. All others are random.
  struct Wishes {
    std::optional<Roof> roof{};
    std::optional<Ground> ground{};
    std::optional<Figure> figure{};
    std::optional<float> x{}, y{};  // the lamp's position, as a share of the picture from its top left
    std::optional<float> radius{};  // of the smallest hole, as a share of the picture's shorter side
    std::optional<float> grow{};    // each hole in front is larger by this factor
    // The distance from the lamp down to the farthest ridge, as a share of the shorter side.
    std::optional<float> near{};
    std::optional<float> figureX{};  // as a share of the width
    float floor = 0.93f;             // the height of the nearest ridge, as a share of the picture's height
    float figureSize = 0.07f;
  };
  static LightBox FromSeed(int seed, const Papers& papers);
  static LightBox FromSeed(int seed, const Papers& papers, const Wishes& wishes);

  // The number of lit sheets. Covers are fully lit, a locked song's cover is dark, and during a song the box lights up
  // sheet by sheet.
  int litSheets = 5;
  float dimmedBy = 0;  // makes the papers darker by this many steps

  // Returns the pixels as textures need them: red in the lowest byte, rows from the bottom.
  std::vector<std::uint32_t> Paint(int width, int height) const;

  Color Tone(int sheet) const;  // with its lighting
  Color LampTone() const;
  float RoofAt(float angle, int sheet) const;  // the distance of the hole's edge in that direction; 1 for a circle
  // Half the width of a canyon at this height, in units of its hole.
  float CanyonAt(float height, int sheet, float side) const;
  float GroundAt(float x, int sheet) const;  // positive is down

  // The next three functions refer to a picture of this size. Lengths are shares of its shorter side, from its top
  // left.
  float RidgeAt(float x, int sheet, Vec2 size) const;                   // the top of the sheet's ground
  core::Rect FigureIn(Vec2 size) const;                                 // y is the top edge; empty without a figure
  std::vector<std::uint32_t> PaintFigure(int width, int height) const;  // with transparent pixels around the figure

  const Papers* papers = nullptr;
  Roof roof = Roof::Ring;
  float roofCount = 0, roofDepth = 0, roofPhase = 0;
  Ground ground = Ground::None;
  float groundFrequency = 0, groundPhase = 0;
  Figure figure = Figure::None;
  float x = 0.5f, y = 0.4f, radius = 0.14f, grow = 1.45f, near = 0.06f, floor = 0.93f, figureSize = 0.07f;
  float figureX = 0.5f;  // as a share of the width; in random boxes it is beside the lamp
};

}  // namespace lumaro
