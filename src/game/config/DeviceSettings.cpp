#include "game/config/DeviceSettings.h"

#include "engine/app/Screen.h"

namespace lumaro {

static const char* const kAgeProvided = "AgeProvided";

DeviceSettings::DeviceSettings(Ref<IPrefsStorage> storage) : prefs(std::move(storage)) {
  DebugLogging_KeepScreenAwake.AddListener(this, /*fireImmediately=*/true);
}

void DeviceSettings::PlayerPrefChanged(PlayerPrefKeyItem<bool>& item) {
  if (&item == &DebugLogging_KeepScreenAwake) Screen::SetSleepTimeout(item.Value() ? -1 : -2);
}

void DeviceSettings::RefreshCaches() {
  for (iPlayerPrefKeyItem* item : playerPrefs) item->RefreshCache();
}

void DeviceSettings::Reset() {
  for (iPlayerPrefKeyItem* item : playerPrefs) item->Reset();
  prefs->Save();
}

std::vector<PlayerPrefKeyItem<TweakState>*> DeviceSettings::TweakablePlayerPrefs() {
  return {
      &Tweakable_WhizzBangs,
      &Tweakable_HUD,
      &Tweakable_Track,
      &Tweakable_AccuracyFeedback,
      &Tweakable_TrackEqualizer,
      &Tweakable_WhizzBangsEqualizer,
      &Tweakable_InteractionVisuals,
      &Tweakable_VFX};
}

bool DeviceSettings::AgeConsentPlayerPrefExists() const { return prefs->HasKey(kAgeProvided); }

AgeProvidedStateType DeviceSettings::GetAgeConsentPlayerPrefValue() const {
  if (!AgeConsentPlayerPrefExists())
    Logger::ErrorCh("VideoAds", 3502, "Trying to access AgeProvided player pref but it does not exist.");
  return static_cast<AgeProvidedStateType>(prefs->GetInt(kAgeProvided, 0));
}

void DeviceSettings::RemoveAgeConsentPlayerPref() {
  prefs->DeleteKey(kAgeProvided);
  prefs->Save();
}

void DeviceSettings::Debug_SaveAgeConsentToPlayerPrefs(AgeProvidedStateType ageProvidedStateType) {
  prefs->SetInt(kAgeProvided, static_cast<int>(ageProvidedStateType));
  prefs->Save();
}

}  // namespace lumaro
