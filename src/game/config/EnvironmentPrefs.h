#pragma once
#include "core/storage/PrefsStorage.h"

namespace lumaro {

// Preferences of this device for the current server environment. The player has a different account in each
// environment.
struct EnvironmentPrefs {
  static EnvironmentPrefsStorage& Storage();
  static const std::string& Environment() { return Storage().Environment(); }
  // Stored as text, because preferences have no 64-bit integers. Returns the default for an invalid text.
  static std::int64_t GetLong(const std::string& key, std::int64_t defaultValue = 0);
  static void SetLong(const std::string& key, std::int64_t value) { Storage().SetString(key, std::to_string(value)); }
  static void SetEnvironment(const std::string& environment) { Storage().SetEnvironment(environment); }
};

}  // namespace lumaro
