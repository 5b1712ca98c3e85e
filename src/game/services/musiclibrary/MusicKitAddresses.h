#pragma once
#include "model/config/game.fwd.h"

namespace lumaro::musickit {

// The addresses of the music service. They come from the build's settings (AppConfig). If the local server simulates
// the service, its content contains the address, which is only accepted on this machine.
struct MusicKitAddresses {
  static std::string WebApi(const config::GameConfig& gameConfig);       // empty: the music library cannot be connected
  static std::string TokenServer(const config::GameConfig& gameConfig);  // only for developers
};

}  // namespace lumaro::musickit
