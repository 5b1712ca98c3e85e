#include "core/storage/PrefsStorage.h"

namespace core {

static const std::string EnvKey = "EnvironmentPrefs.environment";

EnvironmentPrefsStorage::EnvironmentPrefsStorage(std::optional<std::string> selected, Ref<IPrefsStorage> storage)
    : innerStorage(std::move(storage)) {
  SetEnvironment(std::move(selected));
}

const std::string& EnvironmentPrefsStorage::Environment() const {
  if (!environment) environment = innerStorage->GetString(EnvKey, "Dev");
  return *environment;
}

void EnvironmentPrefsStorage::SetEnvironment(std::optional<std::string> selected) {
  environment = std::move(selected);
  if (environment) innerStorage->SetString(EnvKey, *environment);
}

}  // namespace core
