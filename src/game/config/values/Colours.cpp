#include "game/config/values/Colours.h"

#include <charconv>

namespace lumaro {

Color GetColorFromHexString(std::string_view text) {
  constexpr std::string_view blanks = " \t\r\n\v\f";
  std::size_t first = text.find_first_not_of(blanks);
  if (first == text.npos) return {0, 0, 0, 0};
  text = text.substr(first, text.find_last_not_of(blanks) + 1 - first);

  std::uint32_t argb = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), argb, 16);
  if (error != std::errc() || end != text.data() + text.size()) argb = 0xFFFF00FF;
  if (text.size() < 7) argb |= 0xFF000000;
  return GetColorFromUint(argb << 8 | argb >> 24);
}

}  // namespace lumaro
