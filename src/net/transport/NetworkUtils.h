#pragma once
#include <array>

#include "core/Files.h"

// Lengths and gzip, as both ends of a connection write them.
namespace lumaro::net::NetworkUtils {

inline constexpr std::size_t kLargestUnpacked = 64u << 20;

std::array<std::uint8_t, 4> intToByteArray(std::int32_t len);  // the most significant byte first
std::int32_t byteArrayToInt(std::span<const std::uint8_t> data);

Bytes Compress(std::span<const std::uint8_t> bytes);
// An Error for what is no gzip, is cut off, or unpacks to more than the limit.
Bytes Decompress(std::span<const std::uint8_t> bytes, std::size_t limit = kLargestUnpacked);

// The same from text to text, by way of Base64.
std::string Compress(std::string_view text);
std::string Decompress(std::string_view text);

}  // namespace lumaro::net::NetworkUtils
