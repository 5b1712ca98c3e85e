#pragma once
#include <algorithm>
#include <string>
#include <string_view>

namespace core {

// For keys, codes and addresses. For texts that players read, use the functions of CharUtils.h.
constexpr char SmallAscii(char letter) {
  return letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter - 'A' + 'a') : letter;
}

inline std::string ToLowerAscii(std::string_view text) {
  std::string lower(text);
  std::ranges::transform(lower, lower.begin(), SmallAscii);
  return lower;
}

inline bool EqualButForCase(std::string_view a, std::string_view b) {
  return std::ranges::equal(a, b, {}, SmallAscii, SmallAscii);
}

}  // namespace core
