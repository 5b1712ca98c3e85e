#pragma once
#include "core/math/Color.h"

namespace lumaro {

// These functions convert the colours of the content.
// The text is RRGGBB or AARRGGBB. An empty text gives transparent black. Any other text gives magenta.
Color GetColorFromHexString(std::string_view text);
Color GetColor32FromHexString(std::string_view text);  // the same, but any other text gives transparent black
std::string GetHexFromColor(Color color);              // RRGGBB; channels are clamped, then rounded down

constexpr Color GetColorFromUint(std::uint32_t packed) {  // 0xRRGGBBAA
  return {static_cast<float>(packed >> 24) / 255, static_cast<float>(packed >> 16 & 255) / 255,
          static_cast<float>(packed >> 8 & 255) / 255, static_cast<float>(packed & 255) / 255};
}
constexpr Color GetColorFromInt(std::int32_t packed) { return GetColorFromUint(static_cast<std::uint32_t>(packed)); }
std::uint32_t GetUintFromColor(Color color);  // channels are clamped, then rounded down
inline std::int32_t GetIntFromColor(Color color) { return static_cast<std::int32_t>(GetUintFromColor(color)); }

// The same conversions, under the names that the code of track skins uses.
namespace ColourUtils {
constexpr Color ToColour(std::uint32_t packed) { return GetColorFromUint(packed); }
inline std::int32_t ToInt(Color color) { return GetIntFromColor(color); }
inline std::uint32_t ToUint(Color color) { return GetUintFromColor(color); }
}  // namespace ColourUtils

}  // namespace lumaro
