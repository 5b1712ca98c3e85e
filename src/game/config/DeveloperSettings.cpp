#include "game/config/DeveloperSettings.h"

#include "engine/render/Screen.h"

namespace lumaro {

DeveloperSettings::DeveloperSettings(Ref<IPrefsStorage> storage) : StoredSettings(std::move(storage)) {
  DebugLogging_KeepScreenAwake.AddListener(this, /*fireImmediately=*/true);
}

void DeveloperSettings::PlayerPrefChanged(PlayerPrefKeyItem<bool>& item) {
  if (&item == &DebugLogging_KeepScreenAwake) Screen::SetSleepTimeout(item.Value() ? -1 : -2);
}

std::vector<PlayerPrefKeyItem<TweakState>*> DeveloperSettings::TweakablePlayerPrefs() {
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

}  // namespace lumaro
