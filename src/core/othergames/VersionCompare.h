#pragma once
#include <string_view>

namespace core {

// Compares version texts such as "1.10.2" by the numbers between the dots. Characters other than digits are skipped.
struct VersionCompare {
  // Returns a negative number if the first version is lower. If one text begins with the other, the shorter one is
  // lower.
  static int Compare(std::string_view first, std::string_view second);
};

}  // namespace core
