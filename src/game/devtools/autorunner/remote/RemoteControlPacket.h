#pragma once
#include "core/Files.h"
#include "game/devtools/autorunner/remote/VantorAutoRunnerSetup.h"

namespace lumaro {

enum class RemoteControlCommandTypes { Ping, Autoplay, StopAutoplay, RunScript };

// What a tool on another machine asks of the game. Reading is an Error where the bytes are no such packet.
struct RemoteControlPacket {
  RemoteControlCommandTypes CommandType = RemoteControlCommandTypes::Ping;
  std::optional<VantorAutoRunnerSetup> AutorunnerSetup{};  // of Autoplay
  Bytes FeatureData{};                                     // of RunScript. It is read, and never run

  Bytes Serialize() const;
  static RemoteControlPacket Desserialize(std::span<const std::uint8_t> data);
};

// What the game answers to each.
struct RemoteControlResponsePacket {
  std::string DeviceName{}, Clide{};  // the player's id
  bool AutoPlaying = false;
  int TotalStars = 0;
  std::optional<VantorAutoRunnerSetup> AutoRunnerSetup{};

  Bytes Serialize() const;
  static RemoteControlResponsePacket Desserialize(std::span<const std::uint8_t> data);
};

}  // namespace lumaro
