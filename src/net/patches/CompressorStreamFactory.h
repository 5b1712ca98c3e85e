#pragma once
#include "core/storage/Files.h"

// The two compressions for the blocks of a patch.
namespace lumaro::net::CompressorStreamFactory {

inline constexpr const char* BZIP2 = "bzip2";
inline constexpr const char* GZIP = "gz";

Bytes Compress(std::string_view name, std::span<const std::uint8_t> bytes);
// Recognises the compression by the first bytes.
Bytes Decompress(std::span<const std::uint8_t> block, std::size_t limit);

}  // namespace lumaro::net::CompressorStreamFactory
