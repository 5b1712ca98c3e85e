#include "net/patches/CompressorStreamFactory.h"

#include <bzlib.h>

#include "core/text/Ascii.h"
#include "net/transport/NetworkUtils.h"

namespace lumaro::net::CompressorStreamFactory {

namespace {

bool IsBZip2(std::span<const std::uint8_t> block) {
  return block.size() >= 3 && block[0] == 'B' && block[1] == 'Z' && block[2] == 'h';
}
bool IsGZip(std::span<const std::uint8_t> block) { return block.size() >= 2 && block[0] == 0x1F && block[1] == 0x8B; }

// The library accepts neither const nor null pointers.
char* Letters(std::span<const std::uint8_t> bytes) {
  return const_cast<char*>(bytes.empty() ? "" : reinterpret_cast<const char*>(bytes.data()));
}

Bytes PackBZip2(std::span<const std::uint8_t> bytes) {
  Bytes packed(bytes.size() + bytes.size() / 100 + 600);  // the largest possible size of the result
  unsigned size = packed.size();
  // Packing takes 8 bytes of memory for each byte of this size, and unpacking 4.
  const int blockSize100k = static_cast<int>(std::min<std::size_t>(bytes.size() / 100'000 + 1, 9));
  if (BZ2_bzBuffToBuffCompress(Letters(packed), &size, Letters(bytes), bytes.size(), blockSize100k, 0, 0) != BZ_OK)
    throw Error("Compressing failed");
  packed.resize(size);
  return packed;
}

Bytes UnpackBZip2(std::span<const std::uint8_t> block, std::size_t limit) {
  bz_stream stream{};
  if (BZ2_bzDecompressInit(&stream, 0, 0) != BZ_OK) throw Error("No memory to decompress with");
  const std::unique_ptr<bz_stream, int (*)(bz_stream*)> end(&stream, &BZ2_bzDecompressEnd);
  stream.next_in = Letters(block);
  stream.avail_in = block.size();
  Bytes unpacked;
  for (int result = BZ_OK; result != BZ_STREAM_END;) {
    std::uint8_t chunk[16384];
    stream.next_out = Letters(chunk);
    stream.avail_out = sizeof chunk;
    result = BZ2_bzDecompress(&stream);
    const std::size_t count = sizeof chunk - stream.avail_out;
    if (result != BZ_STREAM_END && (result != BZ_OK || count == 0)) throw Error("Not a whole bzip2 stream");
    if (unpacked.size() + count > limit) throw Error(Concat("A bzip2 stream unpacks to more than ", limit, " bytes"));
    unpacked.insert(unpacked.end(), chunk, chunk + count);
  }
  return unpacked;
}

}  // namespace

Bytes Compress(std::string_view name, std::span<const std::uint8_t> bytes) {
  if (EqualButForCase(name, GZIP)) return NetworkUtils::Compress(bytes, NetworkUtils::kFastest);
  if (EqualButForCase(name, BZIP2)) return PackBZip2(bytes);
  throw InvalidOperationError(Concat("Compressor: ", name, " not found."));
}

Bytes Decompress(std::span<const std::uint8_t> block, std::size_t limit) {
  if (IsGZip(block)) return NetworkUtils::Decompress(block, limit);
  if (IsBZip2(block)) return UnpackBZip2(block, limit);
  throw InvalidOperationError("No Compressor found for the stream signature.");
}

}  // namespace lumaro::net::CompressorStreamFactory
