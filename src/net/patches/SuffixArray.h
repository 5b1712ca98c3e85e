#pragma once

namespace lumaro::net {

// Finds the longest match for the beginning of other bytes in a file. The file's bytes must live longer than this
// object.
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
  std::vector<int> order;  // all positions, sorted by the bytes that follow them; the end of the file comes first
};

}  // namespace lumaro::net
