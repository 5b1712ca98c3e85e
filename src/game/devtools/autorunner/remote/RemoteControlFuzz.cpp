// Reads the packets of the remote control, in both directions.
#include "core/testing/Fuzz.h"
#include "game/devtools/autorunner/remote/RemoteControlPacket.h"

using namespace lumaro;

void Prepare(FuzzSeeds& seeds) {
  for (const std::string_view packet :
       {std::string_view("\0\0\0\0", 4),
        std::string_view("\1\0\0\0\1\0\3Ada\0\0\x80\x3f\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0", 30),
        std::string_view("\3\0\0\0\2\0\0\0ab", 10)})
    seeds.Add(packet);
}

void Try(FuzzInput input) {
  try {
    const Bytes packet = RemoteControlPacket::Desserialize(input).Serialize();
    if (RemoteControlPacket::Desserialize(packet).Serialize() != packet) std::abort();
  } catch (const Error&) {
    RemoteControlResponsePacket::Desserialize(input).Serialize();
  }
}
