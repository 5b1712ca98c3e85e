#include "net/transport/Frames.h"

#include "data/ProtoInput.h"
#include "data/ProtoOutput.h"
#include "net/transport/NetworkUtils.h"

namespace lumaro::net {

namespace {

struct Halves {
  std::span<const std::uint8_t> header, payload;
};

Halves Split(std::span<const std::uint8_t> body) {
  if (body.size() < FRAME_LENGTH_SIZE) throw Error("A frame is too short to hold a header");
  const std::int32_t length = NetworkUtils::byteArrayToInt(body.first(FRAME_LENGTH_SIZE));
  const auto rest = body.subspan(FRAME_LENGTH_SIZE);
  if (length < 0 || std::size_t(length) > rest.size())
    throw Error(Concat("A header of ", length, " bytes in a frame of ", body.size()));
  return {rest.first(length), rest.subspan(length)};
}

}  // namespace

Bytes BuildFrame(const ProtoItem& header, std::span<const std::uint8_t> payload) {
  const Bytes headerBytes = ToBytes(header);
  const std::size_t length = FRAME_LENGTH_SIZE + headerBytes.size() + payload.size();
  Bytes frame;
  frame.reserve(FRAME_LENGTH_SIZE + length);
  auto append = [&](std::span<const std::uint8_t> piece) { frame.insert(frame.end(), piece.begin(), piece.end()); };
  append(NetworkUtils::intToByteArray(length));
  append(NetworkUtils::intToByteArray(headerBytes.size()));
  append(headerBytes);
  append(payload);
  return frame;
}

NetworkResponse DecodeMessageData(std::span<const std::uint8_t> body) {
  const auto [headerBytes, payload] = Split(body);
  auto header = FromBytes<ServerClientMessageHeader>(headerBytes);
  return {
      header,
      header->compressed ? NetworkUtils::Decompress(payload, kLargestFrame) : Bytes(payload.begin(), payload.end())};
}

NetworkRequest DecodeRequestData(std::span<const std::uint8_t> body) {
  const auto [headerBytes, payload] = Split(body);
  return {FromBytes<ClientServerMessageHeader>(headerBytes), Bytes(payload.begin(), payload.end())};
}

}  // namespace lumaro::net
