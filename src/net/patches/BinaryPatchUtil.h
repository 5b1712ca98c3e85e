// The difference between two files, in the format BSDIFF40:
//   | signature | length of the control block | length of the diff block | new size | control | diff | extra |
// Each entry of the control block has three numbers: how many bytes of the diff block to add to the old file, how many
// bytes to copy from the extra block, and how far to move in the old file. Each block is compressed separately.
#pragma once
#include "core/storage/Files.h"

namespace lumaro::net::BinaryPatchUtil {

// Throws an Error if the patch is damaged, or if it needs more memory than a download may.
Bytes Apply(std::span<const std::uint8_t> oldData, std::span<const std::uint8_t> patch);
Bytes Create(std::span<const std::uint8_t> oldData, std::span<const std::uint8_t> newData,
             std::string_view compression);  // "bzip2", "gz"

// A number has eight bytes, the least significant first. The last bit is the sign.
std::int64_t ReadInt64(std::span<const std::uint8_t> buffer);
void WriteInt64(std::int64_t value, Bytes& buffer);

}  // namespace lumaro::net::BinaryPatchUtil
