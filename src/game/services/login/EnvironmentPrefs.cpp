#include "game/services/login/EnvironmentPrefs.h"

#include "engine/app/EnginePlayerPrefsStorage.h"

namespace lumaro {

static Static<Ref<EnvironmentPrefsStorage>> storage;

EnvironmentPrefsStorage& EnvironmentPrefs::Storage() {
  if (!*storage) *storage = New<EnvironmentPrefsStorage>(std::nullopt, New<EnginePlayerPrefsStorage>());
  return **storage;
}

}  // namespace lumaro
