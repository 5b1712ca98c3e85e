#include "net/patches/SuffixArray.h"

#include <numeric>

namespace lumaro::net {

// Sorts by the first byte, then by the first 2, 4, 8 ...: each round compares the ranks of two halves from the round before.
SuffixArray::SuffixArray(std::span<const std::uint8_t> file) : data(file), order(file.size() + 1) {
  const int count = static_cast<int>(order.size());
  std::iota(order.begin(), order.end(), 0);
  std::vector<int> rank(data.begin(), data.end()), next(count);
  rank.push_back(-1);
  for (int half = 0;; half = std::max(1, 2 * half)) {
    auto key = [&](int position) { return std::pair(rank[position], position + half < count ? rank[position + half] : -1); };
    SortStable(order, [&](int a, int b) { return key(a) <=> key(b); });
    next[order[0]] = 0;
    for (int i = 1; i < count; ++i) next[order[i]] = next[order[i - 1]] + (key(order[i]) != key(order[i - 1]));
    rank.swap(next);
    if (rank[order.back()] == count - 1) return;
  }
}

SuffixArray::Match SuffixArray::MatchAt(int position, std::span<const std::uint8_t> wanted) const {
  const auto differs = std::ranges::mismatch(data.subspan(position), wanted).in2;
  return {position, static_cast<int>(differs - wanted.begin())};
}

// It is one of the two neighbours of the place where the bytes would be sorted in.
SuffixArray::Match SuffixArray::LongestMatch(std::span<const std::uint8_t> wanted) const {
  const auto after = std::ranges::partition_point(order, [&](int position) { return std::ranges::lexicographical_compare(data.subspan(position), wanted); });
  const Match below = after != order.begin() ? MatchAt(after[-1], wanted) : Match();
  const Match above = after != order.end() ? MatchAt(*after, wanted) : Match();
  return below.length > above.length ? below : above;
}

}  // namespace lumaro::net
