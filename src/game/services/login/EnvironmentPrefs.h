#pragma once
#include "core/prefs/PrefsStorage.h"

namespace lumaro {

// What this device remembers for the server environment in use: a player has another account in each.
struct EnvironmentPrefs {
  static EnvironmentPrefsStorage& Storage();
  static const std::string& Environment() { return Storage().Environment(); }
  static void SetEnvironment(const std::string& environment) { Storage().SetEnvironment(environment); }
};

}  // namespace lumaro
