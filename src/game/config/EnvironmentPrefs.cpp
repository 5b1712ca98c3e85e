#include "game/config/EnvironmentPrefs.h"

#include "core/text/ParseNumber.h"
#include "engine/app/EnginePlayerPrefsStorage.h"

namespace lumaro {

static Static<Ref<EnvironmentPrefsStorage>> storage;

EnvironmentPrefsStorage& EnvironmentPrefs::Storage() {
  if (!*storage) *storage = New<EnvironmentPrefsStorage>(std::nullopt, New<EnginePlayerPrefsStorage>());
  return **storage;
}

std::int64_t EnvironmentPrefs::GetLong(const std::string& key, std::int64_t defaultValue) {
  return ParseNumber<std::int64_t>(Storage().GetString(key, "")).value_or(defaultValue);
}

}  // namespace lumaro
