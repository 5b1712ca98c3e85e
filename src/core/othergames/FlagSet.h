#pragma once
#include <algorithm>
#include <cstdint>
#include <initializer_list>
#include <ranges>

#include "core/objects/EnumName.h"

namespace core {

// A set of enumeration values, stored as one number. Values from 0 to 31 have a bit each.
template <class E>
class FlagSet {
 public:
  static constexpr std::uint32_t GetMask(E value) { return std::uint32_t(1) << (static_cast<int>(value) & 31); }
  // True if the enumeration has fewer than 32 names.
  static bool IsValidFlagType() {
    if constexpr (std::is_enum_v<E>) {
      int names = 0;
      for (int value = 0; value <= kLargestNamedValue<E>; ++value) names += !EnumName(static_cast<E>(value)).empty();
      return names < 32;
    } else {
      return false;
    }
  }

  void Set(E value, bool enabled = true) { flags = enabled ? flags | GetMask(value) : flags & ~GetMask(value); }
  void Unset(E value) { Set(value, false); }
  bool IsSet(E value) const { return flags & GetMask(value); }
  template <std::ranges::range Values = std::initializer_list<E>> bool IsSet(const Values& values) const {
    return std::ranges::all_of(values, [this](E value) { return IsSet(value); });
  }
  template <std::ranges::range Values = std::initializer_list<E>> bool Any(const Values& values) const {
    return std::ranges::any_of(values, [this](E value) { return IsSet(value); });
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
