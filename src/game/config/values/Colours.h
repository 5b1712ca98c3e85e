#pragma once
#include "core/geometry/Color.h"

namespace lumaro {

// Colours as content writes them.
// RRGGBB or AARRGGBB; empty: transparent black; not hexadecimal: magenta
Color GetColorFromHexString(std::string_view text);
constexpr Color GetColorFromUint(std::uint32_t packed) {  // 0xRRGGBBAA
  return {static_cast<float>(packed >> 24) / 255, static_cast<float>(packed >> 16 & 255) / 255,
          static_cast<float>(packed >> 8 & 255) / 255, static_cast<float>(packed & 255) / 255};
}
constexpr Color GetColorFromInt(std::int32_t packed) { return GetColorFromUint(static_cast<std::uint32_t>(packed)); }

}  // namespace lumaro
