#include "game/config/values/Colours.h"

#include <charconv>
#include <cstdio>

#include "core/text/CharUtils.h"

namespace lumaro {

static Color ParseColour(std::string_view text, Color unreadable) {
  text = TrimWhitespace(text);
  if (text.empty()) return {0, 0, 0, 0};
  std::uint32_t argb = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), argb, 16);
  if (error != std::errc() || end != text.data() + text.size()) return unreadable;
  if (text.size() < 7) argb |= 0xFF000000;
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
  for (float channel : {color.r, color.g, color.b, color.a})
    packed = packed << 8 | std::clamp(TruncToInt(std::min(channel, 1.0f) * 255), 0, 255);
  return packed;
}

}  // namespace lumaro
