#include "game/config/VantorConfigHandle.h"

#include "engine/app/EnginePlayerPrefsStorage.h"
#include "game/config/AppConfig.h"
#include "game/text/SwayLang.h"
#include "model/sharedlang.h"

namespace lumaro {

namespace detail {

static std::string VersionKey(const std::string& configName) { return "ConfigV_" + configName; }

std::string CurrentLanguage() { return Lang::Language(); }

bool DownloadedByThisVersion(const std::string& configName) {
  return New<EnginePlayerPrefsStorage>()->GetString(VersionKey(configName), "") == AppConfig::APP_VERSION;
}

void RememberThisVersion(const std::string& configName) {
  New<EnginePlayerPrefsStorage>()->SetString(VersionKey(configName), AppConfig::APP_VERSION);
}

}  // namespace detail

std::string VantorLangConfigHandle::PreferredVariant() const { return Lang::Language(); }

void VantorLangConfigHandle::ApplyConfigToLang() { SwayLang::Init(Data(), New<EnginePlayerPrefsStorage>()); }

}  // namespace lumaro
