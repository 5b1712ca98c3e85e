#include "net/patches/SuffixArray.h"

#include <numeric>

namespace lumaro::net {

// Positions with equal ranks keep their order.
static std::vector<int> SortedByRank(const std::vector<int>& positions, const std::vector<int>& rank, int ranks) {
  std::vector<int> firstPlace(ranks + 1), sorted(positions.size());
  for (int each : rank) ++firstPlace[each + 1];
  std::partial_sum(firstPlace.begin(), firstPlace.end(), firstPlace.begin());
  for (int position : positions) sorted[firstPlace[rank[position]]++] = position;
  return sorted;
}

// Sorts the positions by their first byte, then by their first 2, 4, 8 ... bytes. Each round combines two ranks from
// the round before. The end of the file counts as a byte below all others, and the start of the file follows it.
SuffixArray::SuffixArray(std::span<const std::uint8_t> file) : data(file), order(file.size() + 1) {
  const int count = static_cast<int>(order.size());
  std::vector<int> rank(count), next(count);
  for (int i = 0; i + 1 < count; ++i) rank[i] = data[i] + 1;
  std::iota(order.begin(), order.end(), 0);
  for (int half = 0, ranks = 257;; half = std::max(1, 2 * half)) {
    // Now the positions are in the order of their second halves.
    for (int& position : order) position = (position + count - half) % count;
    order = SortedByRank(order, rank, ranks);
    ranks = 0;
    for (int before = -1; int position : order) {
      if (before < 0 || rank[position] != rank[before] ||
          rank[(position + half) % count] != rank[(before + half) % count])
        ++ranks;
      next[position] = ranks - 1;
      before = position;
    }
    if (ranks == count) return;
    rank.swap(next);
  }
}

SuffixArray::Match SuffixArray::MatchAt(int position, std::span<const std::uint8_t> wanted) const {
  const auto differs = std::ranges::mismatch(data.subspan(position), wanted).in2;
  return {position, static_cast<int>(differs - wanted.begin())};
}

// The longest match is next to the place where `wanted` would be inserted.
SuffixArray::Match SuffixArray::LongestMatch(std::span<const std::uint8_t> wanted) const {
  const auto after = std::ranges::partition_point(
      order, [&](int position) { return std::ranges::lexicographical_compare(data.subspan(position), wanted); });
  const Match below = after != order.begin() ? MatchAt(after[-1], wanted) : Match();
  const Match above = after != order.end() ? MatchAt(*after, wanted) : Match();
  return below.length > above.length ? below : above;
}

}  // namespace lumaro::net
