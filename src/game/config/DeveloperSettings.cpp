#include "game/config/DeveloperSettings.h"

#include "engine/render/Screen.h"
#include "game/config/AppConfig.h"

namespace lumaro {

// Players have no tool to change these settings back. So what a developer or an author of beatmaps has chosen on this
// device does not apply to a game for players.
static Ref<IPrefsStorage> StorageForDevelopers(const Ref<IPrefsStorage>& storage) {
  if (AppConfig::DEBUG() || AppProfile::ShowsDebugSongList()) return storage;
  return New<MemoryPrefsStorage>();
}

DeveloperSettings::DeveloperSettings(Ref<IPrefsStorage> storage) : StoredSettings(StorageForDevelopers(storage)) {
  prefs = std::move(storage);  // for the players' settings of the subclass
  DebugLogging_KeepScreenAwake.AddListener(this, /*fireImmediately=*/true);
}

void DeveloperSettings::PlayerPrefChanged(PlayerPrefKeyItem<bool>& item) {
  if (&item == &DebugLogging_KeepScreenAwake) Screen::SetSleepTimeout(item.Value() ? -1 : -2);
}

}  // namespace lumaro
