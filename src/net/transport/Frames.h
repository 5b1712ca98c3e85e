// What travels between the game and its gateway, the same both ways:
//   | length of the rest | length of the header | header record | payload |
// The lengths have four bytes, the most significant first. Only the server compresses, and only the payload.
#pragma once
#include "net/NetworkRecords.h"

namespace lumaro::net {

inline constexpr std::size_t FRAME_LENGTH_SIZE = 4;
inline constexpr std::int32_t kLargestFrame = 32 << 20;  // bytes, also when unpacked

struct NetworkRequest {
  Ptr<ClientServerMessageHeader> header;
  Bytes payload;
};

struct NetworkResponse {
  Ptr<ServerClientMessageHeader> header;
  Bytes payload;  // unpacked
};

Bytes BuildFrame(const ProtoItem& header, std::span<const std::uint8_t> payload);

// Of a frame without its first length. Whatever does not add up is an Error.
NetworkResponse DecodeMessageData(std::span<const std::uint8_t> body);
NetworkRequest DecodeRequestData(std::span<const std::uint8_t> body);

}  // namespace lumaro::net
