#pragma once
#include <cstdint>
#include <span>
#include <string>

namespace kestrun {

// The fingerprint by which client and server tell two copies of a content database apart.
struct ChecksumCalculator {
  static std::string Calc(std::span<const std::uint8_t> dataBytes);  // MD5 as 32 hexadecimal digits, small letters
};

}  // namespace kestrun
