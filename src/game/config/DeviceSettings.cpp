#include "game/config/DeviceSettings.h"

namespace lumaro {

static const char* const kAgeProvided = "AgeProvided";
static constexpr int kAgeNotProvided = 3502;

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
    Logger::ErrorCh("VideoAds", kAgeNotProvided, "Trying to access AgeProvided player pref but it does not exist.");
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
