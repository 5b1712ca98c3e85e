#pragma once
#include "game/config/DeveloperSettings.h"

namespace lumaro {

// The settings that belong to the device and not to the player's profile.
//   if (deviceSettings->HapticFeedback.Value()) ...
// The process has one object for these and for what only developers change. Inject<DeviceSettings> gives all of it, and
// Inject<DeveloperSettings> the part in DeveloperSettings.h.
class DeviceSettings final : public DeveloperSettings {
 public:
  explicit DeviceSettings(Ref<IPrefsStorage> storage) : DeveloperSettings(std::move(storage)) {}

  Item<bool> HapticFeedback{*this, "HapticFeedback_", true};
  Item<bool> InteractionTouchAudioFeedback{*this, "InteractionTouchAudioFeedback", false};
  Item<bool> InteractionCollectionAudioFeedback{*this, "InteractionCollectionAudioFeedback", true};
  Item<bool> EventTileAudio{*this, "EventTileAudio", true};
  Item<bool> SoundEnabled{*this, "SoundEnabled", true};  // NoxAudio reads the same preference
  Item<float> SpeakerAudioCalibrationSeconds{*this, "SpeakerAudioCalibrationSeconds", 0};
  Item<bool> SpeakerAudioCalibrationChangedByUser{*this, "SpeakerAudioCalibrationChangedByUser", false};
  Item<float> BluetoothAudioCalibrationSeconds{*this, "BluetoothAudioCalibrationSeconds", 0};
  Item<bool> BluetoothAudioCalibrationChangedByUser{*this, "BluetoothAudioCalibrationChangedByUser", false};
  Item<std::string> NextLanguageAfterRestart{*this, "NextLanguageAfterRestart", {}};
  Item<bool> AppleMusicUnseenLikedSong{*this, "AppleMusicUnseenLikedSong", false};
  Item<bool> AppleMusicUnsyncedLikedSong{*this, "AppleMusicUnsyncedLikedSong", false};
  Item<bool> GkidAllowed{*this, "GkidAllowed", true};
  Item<bool> NotificationTimeStagger{*this, "NotificationTimeStagger", true};

  Item<TweakState> Tweakable_VFX{*this, "Tweakable_VFX", TweakState::FULLY_ACTIVE};  // the effects in a song

  // Tweakable_VFX, and the developers' settings for the other parts of a song.
  std::vector<PlayerPrefKeyItem<TweakState>*> TweakablePlayerPrefs();

  bool AgeConsentPlayerPrefExists() const;
  AgeProvidedStateType GetAgeConsentPlayerPrefValue() const;
  void RemoveAgeConsentPlayerPref();
  void Debug_SaveAgeConsentToPlayerPrefs(AgeProvidedStateType ageProvidedStateType);
};

}  // namespace lumaro
