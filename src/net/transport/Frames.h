// The format of a message between the game and its gateway, in both directions:
//   | length of the rest | length of the header | header record | payload |
// Lengths have four bytes, the most significant first. Only the server compresses messages, and only the payload.
#pragma once
#include "net/NetworkRecords.h"

namespace lumaro::net {

inline constexpr std::size_t FRAME_LENGTH_SIZE = 4;
inline constexpr std::int32_t kLargestFrame = 32 << 20;  // bytes; also the limit after decompression

struct NetworkRequest {
  Ptr<ClientServerMessageHeader> header;
  Bytes payload;
};

struct NetworkResponse {
  Ptr<ServerClientMessageHeader> header;
  Bytes payload;  // decompressed
};

Bytes BuildFrame(const ProtoItem& header, std::span<const std::uint8_t> payload);

// Decodes a frame without its first length. Invalid bytes throw an Error.
NetworkResponse DecodeMessageData(std::span<const std::uint8_t> body);
NetworkRequest DecodeRequestData(std::span<const std::uint8_t> body);

}  // namespace lumaro::net
