#pragma once
#include <bit>
#include <cstring>

namespace engine {

// A number that stands for the values that were added to it. Other values give another number, as good as always.
class Fingerprint {
 public:
  template <class T>
  requires std::is_trivially_copyable_v<T> void Add(const T& value) {
    AddBytes(&value, sizeof value);
  }
  template <class T> void AddAll(const std::vector<T>& values) {
    Add(values.size());
    AddBytes(values.data(), values.size() * sizeof(T));
  }
  std::uint64_t Value() const { return mixed; }

 private:
  void AddBytes(const void* bytes, std::size_t size) {
    auto* from = static_cast<const char*>(bytes);
    for (; size >= sizeof(std::uint64_t); size -= sizeof(std::uint64_t), from += sizeof(std::uint64_t)) {
      std::uint64_t word = 0;
      std::memcpy(&word, from, sizeof word);
      Mix(word);
    }
    std::uint64_t rest = size;
    std::memcpy(&rest, from, size);
    if (size) Mix(rest);
  }
  void Mix(std::uint64_t word) {
    mixed = (std::rotl(mixed, 29) ^ word) * 0x9E3779B97F4A7C15u;
    mixed ^= mixed >> 32;
  }
  std::uint64_t mixed = 0x2545F4914F6CDD1Du;
};

}  // namespace engine
