#pragma once
#include <optional>

#include "art/Papers.h"
#include "core/geometry/Rect.h"

namespace lumaro {

// A lamp behind five sheets of paper with holes: the cover of every song, and what lies around it while it is played.
// The same seed gives the same box, everywhere and always.
struct LightBox {
  enum class Roof { Ring, Petal, Scallop, Facet, Burst, Arch, Canyon };  // the shape of the holes
  enum class Ground { None, Waves, Dunes, Peaks, Towers, Firs };         // closes them from below
  // A dark shape in front of the lamp. Chance picks only from those up to Birds; the others are songs' own (Covers.h).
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
    Minnows
  };

  // What somebody wants settled; chance decides the rest.
  struct Wishes {
    std::optional<Roof> roof{};
    std::optional<Ground> ground{};
    std::optional<Figure> figure{};
    std::optional<float> x{}, y{};   // of the lamp, as a share of the picture from its top left
    std::optional<float> radius{};   // of the smallest hole, as a share of the shorter side
    std::optional<float> grow{};     // each nearer hole is larger by this factor
    std::optional<float> near{};     // from the lamp down to the farthest ridge, as a share of the shorter side
    std::optional<float> figureX{};  // as a share of the width
    float floor = 0.93f;             // of the nearest ridge, as a share of the height
    float figureSize = 0.07f;
  };
  static LightBox FromSeed(int seed, const Papers& papers);
  static LightBox FromSeed(int seed, const Papers& papers, const Wishes& wishes);

  // How much of it is lit. All covers are; a locked song's is not, and a song lights up sheet by sheet.
  int litSheets = 5;
  float dimmedBy = 0;  // papers darker by so many steps

  // Red in the lowest byte, rows from the bottom, as textures have them.
  std::vector<std::uint32_t> Paint(int width, int height) const;

  Color Tone(int sheet) const;  // as lit
  Color LampTone() const;
  float RoofAt(float angle, int sheet) const;  // the hole's edge in that direction, 1 for a circle
  // Half the gap of a canyon at a height, in units of its hole.
  float CanyonAt(float height, int sheet, float side) const;
  float GroundAt(float x, int sheet) const;  // down is positive

  // In a picture of this size. Lengths are shares of its shorter side, counted from its top left.
  float RidgeAt(float x, int sheet, Vec2 size) const;                   // where the sheet's ground begins
  core::Rect FigureIn(Vec2 size) const;                                 // y is its top; empty without one
  std::vector<std::uint32_t> PaintFigure(int width, int height) const;  // only as opaque as it covers

  const Papers* papers = nullptr;
  Roof roof = Roof::Ring;
  float roofCount = 0, roofDepth = 0, roofPhase = 0;
  Ground ground = Ground::None;
  float groundFrequency = 0, groundPhase = 0;
  Figure figure = Figure::None;
  float x = 0.5f, y = 0.4f, radius = 0.14f, grow = 1.45f, near = 0.06f, floor = 0.93f, figureSize = 0.07f;
  float figureX = 0.5f;  // as a share of the width, or, from chance, beside the lamp
};

}  // namespace lumaro
