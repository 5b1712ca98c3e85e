#include "game/config/DeviceSettings.h"

#include "logic/platform/ErrorCodes.h"

namespace lumaro {

static constexpr const char* AGE_PROVIDED_PLAYER_PREF = "AgeProvided";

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

bool DeviceSettings::AgeConsentPlayerPrefExists() const { return prefs->HasKey(AGE_PROVIDED_PLAYER_PREF); }

AgeProvidedStateType DeviceSettings::GetAgeConsentPlayerPrefValue() const {
  if (!AgeConsentPlayerPrefExists())
    Logger::ErrorCh("VideoAds", logic::ErrorCodes::VideoAdsConsentPlayerPrefDoesNotExist,
                    "Trying to access AgeProvided player pref but it does not exist.");
  return static_cast<AgeProvidedStateType>(prefs->GetInt(AGE_PROVIDED_PLAYER_PREF, 0));
}

void DeviceSettings::RemoveAgeConsentPlayerPref() {
  prefs->DeleteKey(AGE_PROVIDED_PLAYER_PREF);
  prefs->Save();
}

void DeviceSettings::Debug_SaveAgeConsentToPlayerPrefs(AgeProvidedStateType ageProvidedStateType) {
  prefs->SetInt(AGE_PROVIDED_PLAYER_PREF, static_cast<int>(ageProvidedStateType));
  prefs->Save();
}

}  // namespace lumaro
