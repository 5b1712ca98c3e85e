#pragma once
#include "model/config.fwd.h"

namespace lumaro::musickit {

// Where the music service is. The build's settings say it (AppConfig). A local server says in its content where it
// stands in for the service; such an address counts only on this machine.
struct MusicKitAddresses {
  static std::string WebApi(const config::GameConfig& gameConfig);       // empty: there is no link to the music library
  static std::string TokenServer(const config::GameConfig& gameConfig);  // for developers
};

}  // namespace lumaro::musickit
