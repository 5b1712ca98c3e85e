#include "net/transport/NetworkUtils.h"

#define ZLIB_CONST
#include <zlib.h>

#include "core/text/Base64.h"

namespace lumaro::net::NetworkUtils {

static constexpr int kGzipWindow = MAX_WBITS + 16;
using ZlibEnd = std::unique_ptr<z_stream, int (*)(z_stream*)>;

std::array<std::uint8_t, 4> intToByteArray(std::int32_t len) {
  return {std::uint8_t(len >> 24), std::uint8_t(len >> 16), std::uint8_t(len >> 8), std::uint8_t(len)};
}

std::int32_t byteArrayToInt(std::span<const std::uint8_t> data) {
  std::uint32_t value = 0;
  for (std::uint8_t byte : data) value = value << 8 | byte;
  return static_cast<std::int32_t>(value);
}

Bytes Compress(std::span<const std::uint8_t> bytes, int level) {
  z_stream stream{};
  if (deflateInit2(&stream, level, Z_DEFLATED, kGzipWindow, /*memLevel=*/8, Z_DEFAULT_STRATEGY) != Z_OK)
    throw Error("No memory to compress with");
  const ZlibEnd end(&stream, &deflateEnd);
  Bytes packed(deflateBound(&stream, bytes.size()));
  stream.next_in = bytes.data();
  stream.avail_in = bytes.size();
  stream.next_out = packed.data();
  stream.avail_out = packed.size();
  if (deflate(&stream, Z_FINISH) != Z_STREAM_END) throw Error("Compressing failed");
  packed.resize(stream.total_out);
  return packed;
}

Bytes Decompress(std::span<const std::uint8_t> bytes, std::size_t limit) {
  z_stream stream{};
  if (inflateInit2(&stream, kGzipWindow) != Z_OK) throw Error("No memory to decompress with");
  const ZlibEnd end(&stream, &inflateEnd);
  stream.next_in = bytes.data();
  stream.avail_in = bytes.size();
  Bytes unpacked;
  for (;;) {
    std::uint8_t chunk[16384];
    stream.next_out = chunk;
    stream.avail_out = sizeof chunk;
    const int result = inflate(&stream, Z_NO_FLUSH);
    if (result != Z_OK && result != Z_STREAM_END)
      throw Error(Concat("Not a whole gzip stream: ", stream.msg ? stream.msg : "it is cut off"));
    const std::size_t count = sizeof chunk - stream.avail_out;
    if (unpacked.size() + count > limit) throw Error(Concat("A gzip stream unpacks to more than ", limit, " bytes"));
    unpacked.insert(unpacked.end(), chunk, chunk + count);
    if (result != Z_STREAM_END) continue;
    if (stream.avail_in == 0) return unpacked;
    inflateReset(&stream);  // another gzip member follows
  }
}

std::string Compress(std::string_view text) { return ToBase64(Compress(Bytes(text.begin(), text.end()))); }

std::string Decompress(std::string_view text) {
  const Bytes unpacked = Decompress(FromBase64(text));
  return {unpacked.begin(), unpacked.end()};
}

}  // namespace lumaro::net::NetworkUtils
