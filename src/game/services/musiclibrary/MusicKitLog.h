#pragma once
#include "game/config/DeviceSettings.h"

namespace lumaro::musickit {

constexpr const char* kMusicKitChannel = "MusicKit";

// The routine lines of the music library. A developer's setting switches them on.
template <class... P> void LogIfVerbose(const DeviceSettings& settings, const P&... pieces) {
  if (settings.DebugSettings_VerboseMusicKitLogging.Value()) Logger::LogCh(kMusicKitChannel, pieces...);
}

}  // namespace lumaro::musickit
