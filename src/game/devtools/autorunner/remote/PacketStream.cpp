#include "game/devtools/autorunner/remote/PacketStream.h"

#include "core/text/Utf16.h"

namespace lumaro {

void PacketWriter::Write(std::uint32_t value) {
  for (int shift = 0; shift < 32; shift += 8) bytes.push_back(static_cast<std::uint8_t>(value >> shift));
}

void PacketWriter::Write(std::string_view text) {
  std::size_t length = text.size();
  for (; length >= 0x80; length >>= 7) bytes.push_back(static_cast<std::uint8_t>(length | 0x80));
  bytes.push_back(static_cast<std::uint8_t>(length));
  bytes.insert(bytes.end(), text.begin(), text.end());
}

void PacketWriter::Write(const Bytes& data) {
  Write(static_cast<std::int32_t>(data.size()));
  bytes.insert(bytes.end(), data.begin(), data.end());
}

std::span<const std::uint8_t> PacketReader::TakeBytes(std::size_t count) {
  if (count > rest.size()) throw Error("The packet ends too early");
  const auto taken = rest.first(count);
  rest = rest.subspan(count);
  return taken;
}

std::uint32_t PacketReader::ReadUint() {
  const auto taken = TakeBytes(4);
  return taken[0] | taken[1] << 8 | taken[2] << 16 | static_cast<std::uint32_t>(taken[3]) << 24;
}

std::string PacketReader::ReadText() {
  constexpr int kMostLengthBytes = 5;
  std::uint64_t length = 0;
  for (int i = 0;; ++i) {
    if (i == kMostLengthBytes) throw Error("The packet has a text without an end to its length");
    const std::uint8_t byte = TakeBytes(1)[0];
    length |= static_cast<std::uint64_t>(byte & 0x7F) << 7 * i;
    if (byte < 0x80) break;
  }
  const auto taken = TakeBytes(length);
  std::string text;
  AssignUtf8(text, {reinterpret_cast<const char*>(taken.data()), taken.size()});
  return text;
}

Bytes PacketReader::ReadBytes() {
  const std::int32_t length = ReadInt();
  if (length < 0) throw Error("The packet has data of a negative length");
  const auto taken = TakeBytes(static_cast<std::size_t>(length));
  return {taken.begin(), taken.end()};
}

}  // namespace lumaro
