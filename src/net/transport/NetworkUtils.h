#pragma once
#include <array>

#include "core/storage/Files.h"

// Encodes lengths and compresses with gzip, for both ends of a connection.
namespace lumaro::net::NetworkUtils {

inline constexpr std::size_t kLargestUnpacked = 64u << 20;

std::array<std::uint8_t, 4> intToByteArray(std::int32_t len);  // the most significant byte first
std::int32_t byteArrayToInt(std::span<const std::uint8_t> data);

inline constexpr int kBalanced = -1, kFastest = 1;  // compression levels

Bytes Compress(std::span<const std::uint8_t> bytes, int level = kBalanced);
// Throws an Error if the bytes are not gzip, are cut off, or decompress to more than the limit.
Bytes Decompress(std::span<const std::uint8_t> bytes, std::size_t limit = kLargestUnpacked);

// The same for texts, with the compressed bytes as Base64.
std::string Compress(std::string_view text);
std::string Decompress(std::string_view text);

}  // namespace lumaro::net::NetworkUtils
