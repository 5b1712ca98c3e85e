/*
 * Stores for each database the app version that last loaded it, so that VantorConfigHandle::Load
 * can tell whether to delete the downloaded copy.
 */
#include "game/config/VantorConfigHandle.h"

#include "engine/app/EnginePlayerPrefsStorage.h"
#include "game/config/AppConfig.h"

namespace lumaro {

namespace detail {

static std::string VersionKey(const std::string& configName) { return "ConfigV_" + configName; }

bool DownloadedByThisVersion(const std::string& configName) {
  // The versions must be equal, so an older app also counts as another version.
  return New<EnginePlayerPrefsStorage>()->GetString(VersionKey(configName), "") == AppConfig::APP_VERSION;
}

void RememberThisVersion(const std::string& configName) {
  New<EnginePlayerPrefsStorage>()->SetString(VersionKey(configName), AppConfig::APP_VERSION);
}

}  // namespace detail

}  // namespace lumaro
