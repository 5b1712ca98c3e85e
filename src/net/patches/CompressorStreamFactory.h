#pragma once
#include "core/Files.h"

// The two ways in which the blocks of a patch are packed.
namespace lumaro::net::CompressorStreamFactory {

inline constexpr const char* BZIP2 = "bzip2";
inline constexpr const char* GZIP = "gz";

Bytes Compress(std::string_view name, std::span<const std::uint8_t> bytes);
Bytes Decompress(std::span<const std::uint8_t> block, std::size_t limit);  // knows the way by the first bytes

}  // namespace lumaro::net::CompressorStreamFactory
