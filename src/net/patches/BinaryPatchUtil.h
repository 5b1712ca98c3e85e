// The difference between two files, in the format BSDIFF40:
//   | signature | length of the control block | length of the diff block | new size | control | diff | extra |
// Each entry of the control block says: add so many bytes of the diff block to the old file, copy so many from the
// extra block, and move so far in the old file. Each block is packed by itself.
#pragma once
#include "core/Files.h"

namespace lumaro::net::BinaryPatchUtil {

// An Error for a patch that is damaged, or asks for more memory than a download may.
Bytes Apply(std::span<const std::uint8_t> oldData, std::span<const std::uint8_t> patch);
Bytes Create(std::span<const std::uint8_t> oldData, std::span<const std::uint8_t> newData,
             std::string_view compression);  // "bzip2", "gz"

// The format's numbers have eight bytes, the least significant first, with the sign in the last bit.
std::int64_t ReadInt64(std::span<const std::uint8_t> buffer);
void WriteInt64(std::int64_t value, Bytes& buffer);

}  // namespace lumaro::net::BinaryPatchUtil
