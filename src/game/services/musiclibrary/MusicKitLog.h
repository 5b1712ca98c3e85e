#pragma once
#include "game/config/DeveloperSettings.h"

namespace lumaro::musickit {

constexpr const char* kMusicKitChannel = "MusicKit";

// Logs details about the music library, if a developer has switched this on.
template <class... P> void LogIfVerbose(const DeveloperSettings& settings, const P&... pieces) {
  if (settings.DebugSettings_VerboseMusicKitLogging.Value()) Logger::LogCh(kMusicKitChannel, pieces...);
}

}  // namespace lumaro::musickit
