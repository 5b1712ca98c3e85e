/*
 * Converts between hexadecimal text, packed numbers and Color; content text has alpha first, while
 * packed numbers have it last.
 */
#include "game/config/values/Colours.h"

#include <cstdio>

#include "core/text/CharUtils.h"
#include "core/text/ParseNumber.h"

namespace lumaro {

static Color ParseColour(std::string_view text, Color unreadable) {
  text = TrimWhitespace(text);
  if (text.empty()) return {0, 0, 0, 0};
  const std::optional<std::uint32_t> number = ParseNumber<std::uint32_t>(text, 16);
  if (!number) return unreadable;
  // Up to six digits have no alpha and become opaque: "FFF" is read as 0xFF000FFF.
  const std::uint32_t argb = text.size() < 7 ? *number | 0xFF000000 : *number;
  // Moves alpha from the front to the end: 0x80FF8000 becomes 0xFF800080.
  return GetColorFromUint(argb << 8 | argb >> 24);
}

Color GetColorFromHexString(std::string_view text) { return ParseColour(text, {1, 0, 1, 1}); }
Color GetColor32FromHexString(std::string_view text) { return ParseColour(text, {0, 0, 0, 0}); }

std::string GetHexFromColor(Color color) {
  char text[8];
  std::snprintf(text, sizeof text, "%06X", GetUintFromColor(color) >> 8);
  return text;
}

std::uint32_t GetUintFromColor(Color color) {
  std::uint32_t packed = 0;
  // The cap at 1 comes before the conversion, so a huge channel cannot overflow the int.
  for (float channel : {color.r, color.g, color.b, color.a})
    packed = packed << 8 | std::clamp(TruncToInt(std::min(channel, 1.0f) * 255), 0, 255);
  return packed;
}

}  // namespace lumaro
