#pragma once
#include <string_view>

namespace core {

// Orders version texts such as "1.10.2" by the numbers between their dots. Characters other than digits are skipped.
struct VersionCompare {
  // Negative: the first is lower. Of two that begin alike, the one with fewer segments is lower.
  static int Compare(std::string_view first, std::string_view second);
};

}  // namespace core
