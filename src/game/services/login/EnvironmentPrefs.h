#pragma once
#include "core/prefs/PrefsStorage.h"

namespace lumaro {

// What this device remembers for the server environment in use: a player has another account in each.
struct EnvironmentPrefs {
  static EnvironmentPrefsStorage& Storage();
  static const std::string& Environment() { return Storage().Environment(); }
  // Kept as text, because a preference has no integers of this size. Gives the default for any other text.
  static std::int64_t GetLong(const std::string& key, std::int64_t defaultValue = 0);
  static void SetLong(const std::string& key, std::int64_t value) { Storage().SetString(key, std::to_string(value)); }
  static void SetEnvironment(const std::string& environment) { Storage().SetEnvironment(environment); }
};

}  // namespace lumaro
