#pragma once
#include <algorithm>
#include <cstdint>
#include <initializer_list>

namespace core {

// Which values of an enumeration are chosen, in one number that can be stored. Values from 0 to 31 have a bit each.
template <class E>
class FlagSet {
 public:
  static constexpr std::uint32_t GetMask(E value) { return std::uint32_t(1) << (static_cast<int>(value) & 31); }

  void Set(E value, bool enabled = true) { flags = enabled ? flags | GetMask(value) : flags & ~GetMask(value); }
  void Unset(E value) { Set(value, false); }
  bool IsSet(E value) const { return flags & GetMask(value); }
  bool IsSet(std::initializer_list<E> values) const {
    return std::all_of(values.begin(), values.end(), [this](E value) { return IsSet(value); });
  }
  bool Any(std::initializer_list<E> values) const {
    return std::any_of(values.begin(), values.end(), [this](E value) { return IsSet(value); });
  }
  bool IsEmpty() const { return flags == 0; }
  void Flip() { flags = ~flags; }
  void Clear() { flags = 0; }
  void Merge(FlagSet flagSet) { flags |= flagSet.flags; }
  std::uint32_t Get() const { return flags; }
  bool operator==(const FlagSet&) const = default;

 private:
  std::uint32_t flags = 0;
};

}  // namespace core
