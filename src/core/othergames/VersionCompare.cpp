#include "core/othergames/VersionCompare.h"

#include <algorithm>
#include <cstdint>
#include <limits>
#include <vector>

namespace core {

// A number that is too large for an int becomes the largest int.
static std::vector<int> Segments(std::string_view version) {
  std::vector<int> segments{0};
  for (char c : version) {
    if (c == '.') segments.push_back(0);
    if (c < '0' || c > '9') continue;
    const std::int64_t longer = std::int64_t{segments.back()} * 10 + (c - '0');
    segments.back() = static_cast<int>(std::min<std::int64_t>(longer, std::numeric_limits<int>::max()));
  }
  return segments;
}

int VersionCompare::Compare(std::string_view first, std::string_view second) {
  const std::vector<int> a = Segments(first);
  const std::vector<int> b = Segments(second);
  const auto [inA, inB] = std::ranges::mismatch(a, b);
  if (inA != a.end() && inB != b.end()) return *inA - *inB;
  return static_cast<int>(a.size()) - static_cast<int>(b.size());
}

}  // namespace core
