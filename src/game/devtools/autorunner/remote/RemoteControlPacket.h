#pragma once
#include "core/storage/Files.h"
#include "game/devtools/autorunner/remote/VantorAutoRunnerSetup.h"

namespace lumaro {

// A newer remote control may send others. The game answers them like Ping.
enum class RemoteControlCommandTypes { Ping, Autoplay, StopAutoplay, RunScript };

// A request of the remote control. Reading throws an Error when the bytes are not a valid packet.
struct RemoteControlPacket {
  RemoteControlCommandTypes CommandType = RemoteControlCommandTypes::Ping;
  std::optional<VantorAutoRunnerSetup> AutorunnerSetup{};  // for Autoplay
  Bytes FeatureData{};                                     // for RunScript; the game ignores this data

  Bytes Serialize() const;
  static RemoteControlPacket Desserialize(std::span<const std::uint8_t> data);
};

// The game's answer to a request.
struct RemoteControlResponsePacket {
  std::string DeviceName{}, Clide{};  // Clide is the player's id
  bool AutoPlaying = false;
  int TotalStars = 0;
  std::optional<VantorAutoRunnerSetup> AutoRunnerSetup{};

  Bytes Serialize() const;
  static RemoteControlResponsePacket Desserialize(std::span<const std::uint8_t> data);
};

}  // namespace lumaro
