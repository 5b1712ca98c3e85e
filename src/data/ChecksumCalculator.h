#pragma once
#include <cstdint>
#include <span>
#include <string>

namespace kestrun {

// The checksum of a content database. Client and server compare it to see whether they have the same data.
struct ChecksumCalculator {
  static std::string Calc(std::span<const std::uint8_t> dataBytes);  // MD5 as 32 hexadecimal digits in lower case
};

}  // namespace kestrun
