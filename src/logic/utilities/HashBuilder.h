#pragma once
#include <cstdint>
#include <optional>
#include <vector>

namespace lumaro::logic {

// Combines values into one number, so that a screen can quickly detect changes of its data. Never store or send the
// number.
struct HashBuilder {
  static constexpr int CombinerValue = 37;
  std::int32_t HashCode = 0;

  int AddInt(std::int32_t value) { return HashCode = HashCode * CombinerValue + value; }  // may overflow
  int AddUint(std::uint32_t value) { return AddInt(std::int32_t(value)); }
  int AddUintNullable(std::optional<std::uint32_t> value) { return value ? AddUint(*value) : HashCode; }
  int AddBool(bool value) { return AddInt(value); }
  int AddIntList(const std::vector<std::int32_t>& values) {
    for (auto value : values) AddInt(value);
    return HashCode;
  }
  int AddUintList(const std::vector<std::uint32_t>& values) {
    for (auto value : values) AddUint(value);
    return HashCode;
  }
  int AddUintNullableList(const std::vector<std::optional<std::uint32_t>>& values) {
    for (auto value : values) AddUintNullable(value);
    return HashCode;
  }
};

}  // namespace lumaro::logic
