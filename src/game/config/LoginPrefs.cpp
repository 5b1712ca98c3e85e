#include "game/config/LoginPrefs.h"

#include "engine/app/EnginePlayerPrefsStorage.h"
#include "game/config/AppConfig.h"

namespace lumaro {

namespace {

constexpr const char* kOnline = "ONLINE_KEY";
constexpr const char* kShowDevLogin = "SHOW_DEV_LOGIN_KEY";
constexpr const char* kShowPlayerLogin = "SHOW_PLAYER_LOGIN_KEY";

bool IsOn(const char* key, int byDefault) { return New<EnginePlayerPrefsStorage>()->GetInt(key, byDefault) == 1; }
void Set(const char* key, bool on) { New<EnginePlayerPrefsStorage>()->SetInt(key, on ? 1 : 0); }

}  // namespace

bool LoginPrefs::Online() { return IsOn(kOnline, 1); }
void LoginPrefs::SetOnline(bool online) { Set(kOnline, online); }
bool LoginPrefs::ShowDevLogin() { return IsOn(kShowDevLogin, 0); }
void LoginPrefs::SetShowDevLogin(bool show) { Set(kShowDevLogin, show); }
bool LoginPrefs::ShowPlayerLogin() { return IsOn(kShowPlayerLogin, 0); }
void LoginPrefs::SetShowPlayerLogin(bool show) { Set(kShowPlayerLogin, show); }

void LoginPrefs::Reset() {
  for (auto* key : {kOnline, kShowDevLogin, kShowPlayerLogin}) New<EnginePlayerPrefsStorage>()->DeleteKey(key);
}

static constexpr const char* DevLoginBaseLocationPrefsKey = "DEV_LOGIN_BASE_LOCATION_KEY";

std::string LoginLocationPrefs::BaseLocationOverride() {
  return New<EnginePlayerPrefsStorage>()->GetString(DevLoginBaseLocationPrefsKey, "");
}
void LoginLocationPrefs::SetBaseLocationOverride(const std::string& location) {
  New<EnginePlayerPrefsStorage>()->SetString(DevLoginBaseLocationPrefsKey, location);
}
std::string LoginLocationPrefs::BaseLocationForLogin() { return AppConfig::DEBUG() ? BaseLocationOverride() : ""; }

}  // namespace lumaro
