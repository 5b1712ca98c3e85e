#pragma once
#include <array>
#include <span>
#include <string_view>

#include "core/math/Color.h"

namespace lumaro {

// The six colours of a song and its surroundings, as sheets of paper. 0 is the darkest, in front, and 5 is the wall
// behind the lamp. All colour rows have the same lightness, so the contrast is the same in each.
struct Papers {
  std::string_view name;
  std::string_view companion;  // another row that looks well after this one
  std::array<Color, 6> sheets;
  const Color& operator[](int sheet) const { return sheets[sheet]; }
  Color Between(float sheet) const;  // 1.5 gives the colour between sheets 1 and 2; values outside the row are limited
};

std::span<const Papers> AllPapers();
// Returns "dusk" for an unknown name. "gold" is for what belongs to the season pass; no song has it.
const Papers& PapersNamed(std::string_view name);
// Each chorus of a song has the colours of the next companion.
const Papers& CompanionOf(const Papers& papers);
// Songs store the colour of sheet 3; returns the row whose sheet 3 is nearest to it.
const Papers& PapersOf(Color songBaseColor);

Color Mixed(Color a, Color b, float share);  // `share` is that of b
std::uint32_t Packed(Color color);           // as textures need it: red in the lowest byte
constexpr Color Rgb(int hex, float alpha = 1) {
  return {static_cast<float>(hex >> 16 & 255) / 255, static_cast<float>(hex >> 8 & 255) / 255,
          static_cast<float>(hex & 255) / 255, alpha};
}

// The colours of lights are the same in every song.
namespace light {
// The colours of things to touch.
inline constexpr Color kLampCore = Rgb(0xfff6dc), kLamp = Rgb(0xffd887), kLampEdge = Rgb(0xf0a03c);
// The colours of things to swipe.
inline constexpr Color kMoonCore = Rgb(0xeef8ff), kMoon = Rgb(0xa6d8ff), kMoonEdge = Rgb(0x4a8fd0);
inline constexpr Color kChalk = Rgb(0xfff3de), kBad = Rgb(0xff6a4d), kGood = Rgb(0x7fe0b8);
}  // namespace light

}  // namespace lumaro
