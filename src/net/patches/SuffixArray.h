#pragma once

namespace lumaro::net {

// Finds where in a file the longest beginning of some other bytes stands. The file must outlive it.
class SuffixArray {
 public:
  struct Match {
    int position = 0, length = 0;
  };
  explicit SuffixArray(std::span<const std::uint8_t> file);
  Match LongestMatch(std::span<const std::uint8_t> wanted) const;

 private:
  Match MatchAt(int position, std::span<const std::uint8_t> wanted) const;

  const std::span<const std::uint8_t> data;
  std::vector<int> order;  // all positions, by what follows them; the end of the file is the first
};

}  // namespace lumaro::net
