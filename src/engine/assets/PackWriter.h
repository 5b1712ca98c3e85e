#pragma once
#include <cstdint>
#include <string>
#include <vector>

namespace engine {

// Builds the files that Pack reads. It uses only the standard library, so every tool can use it.
//
// All numbers are little-endian. A pack starts with "PACK", its version, its flags and the number of entries, with 4
// bytes each. An entry has a name, a catalogue id and a type (each with a length of 2 bytes before the text), a codec
// (4 bytes), and offset, stored size and size (8 bytes each). The content follows. Each piece starts at a multiple of
// 16.
class PackWriter {
 public:
  static constexpr char kMagic[] = "PACK";
  static constexpr std::uint32_t kVersion = 1;
  static constexpr std::uint32_t kHoldsScenes = 1;            // a flag
  static constexpr std::uint32_t kStored = 0, kDeflated = 1;  // codecs
  static constexpr std::uint64_t kAlignment = 16;

  void Add(std::string name, std::string catalogueId, std::string type, std::vector<std::uint8_t> content);
  void SetHoldsScenes() { flags |= kHoldsScenes; }
  std::vector<std::uint8_t> Finish() const;

 private:
  struct Entry {
    std::string name, catalogueId, type;
    std::vector<std::uint8_t> content;
  };
  std::vector<Entry> entries;
  std::uint32_t flags = 0;
};

}  // namespace engine
