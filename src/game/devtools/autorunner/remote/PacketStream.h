#pragma once
#include <bit>

#include "core/storage/Files.h"

namespace lumaro {

// Writes the values of the remote control's packets. Numbers are little-endian. Texts begin with their length.
class PacketWriter {
 public:
  void Write(bool value) { bytes.push_back(value ? 1 : 0); }
  void Write(std::int32_t value) { Write(static_cast<std::uint32_t>(value)); }
  void Write(std::uint32_t value);
  void Write(float value) { Write(std::bit_cast<std::uint32_t>(value)); }
  void Write(std::string_view text);
  void Write(const Bytes& data);
  template <class E> requires std::is_enum_v<E> void Write(E value) { Write(static_cast<std::int32_t>(value)); }
  Bytes Take() { return std::move(bytes); }

 private:
  Bytes bytes;
};

// Reads the values of a packet. Throws an Error when a value is missing or longer than the packet. It checks each
// length before it allocates memory.
class PacketReader {
 public:
  explicit PacketReader(std::span<const std::uint8_t> packet) : rest(packet) {}
  bool ReadBool() { return TakeBytes(1)[0] != 0; }
  std::int32_t ReadInt() { return static_cast<std::int32_t>(ReadUint()); }
  std::uint32_t ReadUint();
  float ReadFloat() { return std::bit_cast<float>(ReadUint()); }
  std::string ReadText();
  Bytes ReadBytes();

 private:
  std::span<const std::uint8_t> TakeBytes(std::size_t count);
  std::span<const std::uint8_t> rest;
};

}  // namespace lumaro
