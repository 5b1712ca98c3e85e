#pragma once
#include <charconv>

namespace lumaro {

// Writes a number with this many decimals, for logs. The text is the same in every language.
inline std::string Decimals(double value, int decimals) {
  char text[400];  // the largest double has 309 digits
  return {text, std::to_chars(text, text + sizeof text, value, std::chars_format::fixed, decimals).ptr};
}

}  // namespace lumaro
