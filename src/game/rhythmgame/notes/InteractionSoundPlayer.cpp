/*
 * Chooses the sound for a note event, checks the player's settings and sends the sound to the
 * event bus. In beatmapping mode, one shared sound replaces those of the notes, and it can be
 * played after a delay through an action made from a template. If that action does not exist, the
 * normal audio trigger is used.
 */
#include "game/rhythmgame/notes/InteractionSoundPlayer.h"

#include "game/audio/NoxAudio.h"
#include "game/config/AppConfig.h"
#include "game/config/DeviceSettings.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/PlayAudioAction.h"
#include "logic/utilities/MetaAudioInfoDataProvider.h"
#include "model/assets.h"
#include "model/config/game.h"
#include "model/config/sounds.h"

namespace lumaro {

void InteractionSoundPlayer::OnInjected() {
  const std::string& sound = gameConfig->Audio->InteractionEngineAsset;
  // The mode is read here only for creating the action. If it is turned on later, interactionSound
  // stays null and the trigger is played.
  if (!BeatmappingMode() || sound.empty() || !engineFactory || !assets) return;
  engineFactory->InstantiateFromEngineAsset<PlayAudioAction>(
      assets->GetAssetById(sound), {this, [this](PlayAudioAction* made) { interactionSound = made; }});
}

void InteractionSoundPlayer::PlaySoundEffect(SoundType soundType) {
  // The type is replaced before the check, so the setting for beatmapping sounds decides and not
  // the one for touch feedback.
  if (BeatmappingMode() && soundType != SoundType::StarSound) soundType = SoundType::BeatmappingInteractionSound;
  if (!ShouldPlaySound(soundType)) return;
  const config::AudioTemplate& sounds = *gameConfig->Audio;
  noxaudio::AudioTrigger* trigger = nullptr;
  switch (soundType) {
    case SoundType::TapSound: trigger = sounds.TapInteraction(); break;
    case SoundType::HoldStartSound: trigger = sounds.HoldInteractionStart(); break;
    case SoundType::HoldEndSound: trigger = sounds.HoldInteractionEnd(); break;
    case SoundType::FlickSound: trigger = sounds.FlickInteraction(); break;
    case SoundType::StarSound: trigger = sounds.StarInteraction(); break;
    case SoundType::BeatmappingInteractionSound: trigger = sounds.BeatmappingInteraction(); break;
  }
  // This branch also runs without a trigger, because the action may provide the sound.
  if (BeatmappingMode() && deviceSettings->DebugSettings_BeatmapEngineAudioInteractionSound.Value())
    coroutineRunner->StartCoroutine(PlayEngineInteractionSound(trigger));
  else if (trigger) eventBus->Fire(PostAudioTrigger{trigger});
}

// Waits for the delay that the author of a beatmap has set for recordings.
Task<> InteractionSoundPlayer::PlayEngineInteractionSound(Ptr<noxaudio::AudioTrigger> trigger) {
  co_await Wait(deviceSettings->DebugSettings_BeatmapInteractionSoundDelay.Value());
  if (interactionSound) {
    interactionSound->PrepareState();  // otherwise it would only play once
    interactionSound->PerformAction(1);
  } else if (trigger) {
    eventBus->Fire(PostAudioTrigger{trigger});
  }
}

void InteractionSoundPlayer::PlayHoldEnd() {
  // This setting comes on top of those in ShouldPlaySound; both must allow the sound.
  if (deviceSettings->DebugSettings_BeatmapHoldEndInteractionSound.Value()) PlaySoundEffect(SoundType::HoldEndSound);
}

bool InteractionSoundPlayer::ShouldPlaySound(SoundType soundType) const {
  if (soundType == SoundType::BeatmappingInteractionSound)
    return deviceSettings->DebugSettings_BeatmapperInteractionSounds.Value();
  if (soundType == SoundType::StarSound) return deviceSettings->InteractionCollectionAudioFeedback.Value();
  // Without audio information, the output is treated as not being late.
  bool late = audioInfo && audioInfo->CurrentData().IsBluetooth();
  return !late && deviceSettings->InteractionTouchAudioFeedback.Value();
}

bool InteractionSoundPlayer::BeatmappingMode() const {
  return deviceSettings->DebugSettings_BeatmappingMode.Value() || AppProfile::IsBeatmappingStartupType();
}

}  // namespace lumaro
