#pragma once
#include <array>
#include <string_view>

#include "core/geometry/Color.h"

namespace lumaro {

// The six sheets of paper that colour a song and everything around it: 0 the darkest, in front, to 5 the wall behind
// the lamp. All rows are equally light, so contrast is the same in each.
struct Papers {
  std::string_view name;
  std::array<Color, 6> sheets;
  const Color& operator[](int sheet) const { return sheets[sheet]; }
  Color Between(float sheet) const;  // 1.5: between the second and the third; stays within the row
};

const std::array<Papers, 10>& AllPapers();
const Papers& PapersNamed(std::string_view name);  // dusk for a name that does not exist
const Papers& PapersOf(Color songBaseColor);       // the row whose fourth sheet is nearest: songs store that colour

Color Mixed(Color a, Color b, float share);  // of b
std::uint32_t Packed(Color color);           // as textures have it: red in the lowest byte
constexpr Color Rgb(int hex, float alpha = 1) {
  return {static_cast<float>(hex >> 16 & 255) / 255, static_cast<float>(hex >> 8 & 255) / 255,
          static_cast<float>(hex & 255) / 255, alpha};
}

// What shines is the same in every song.
namespace light {
inline constexpr Color kLampCore = Rgb(0xfff6dc), kLamp = Rgb(0xffd887), kLampEdge = Rgb(0xf0a03c);  // touch me
inline constexpr Color kMoonCore = Rgb(0xeef8ff), kMoon = Rgb(0xa6d8ff), kMoonEdge = Rgb(0x4a8fd0);  // swipe me
inline constexpr Color kChalk = Rgb(0xfff3de), kBad = Rgb(0xff6a4d), kGood = Rgb(0x7fe0b8);
}  // namespace light

}  // namespace lumaro
