#include "game/services/login/EnvironmentPrefs.h"

#include <charconv>

#include "engine/app/EnginePlayerPrefsStorage.h"

namespace lumaro {

static Static<Ref<EnvironmentPrefsStorage>> storage;

EnvironmentPrefsStorage& EnvironmentPrefs::Storage() {
  if (!*storage) *storage = New<EnvironmentPrefsStorage>(std::nullopt, New<EnginePlayerPrefsStorage>());
  return **storage;
}

std::int64_t EnvironmentPrefs::GetLong(const std::string& key, std::int64_t defaultValue) {
  const std::string text = Storage().GetString(key, "");
  std::int64_t value = 0;
  const auto [end, failure] = std::from_chars(text.data(), text.data() + text.size(), value);
  return failure == std::errc() && end == text.data() + text.size() ? value : defaultValue;
}

}  // namespace lumaro
