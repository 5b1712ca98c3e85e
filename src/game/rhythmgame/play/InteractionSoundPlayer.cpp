#include "game/rhythmgame/play/InteractionSoundPlayer.h"

#include "game/rhythmgame/music/NoxAudio.h"
#include "game/services/DeviceSettings.h"
#include "model/config/game.h"
#include "model/config/sounds.h"

namespace lumaro {

void InteractionSoundPlayer::PlaySoundEffect(SoundType soundType) {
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
  if (trigger) eventBus->Fire(PostAudioTrigger{trigger});
}

void InteractionSoundPlayer::PlayHoldEnd() {
  if (deviceSettings->DebugSettings_BeatmapHoldEndInteractionSound.Value()) PlaySoundEffect(SoundType::HoldEndSound);
}

bool InteractionSoundPlayer::ShouldPlaySound(SoundType soundType) const {
  if (soundType == SoundType::BeatmappingInteractionSound) return deviceSettings->DebugSettings_BeatmapperInteractionSounds.Value();
  if (soundType == SoundType::StarSound) return deviceSettings->InteractionCollectionAudioFeedback.Value();
  return deviceSettings->InteractionTouchAudioFeedback.Value();
}

bool InteractionSoundPlayer::BeatmappingMode() const { return deviceSettings->DebugSettings_BeatmappingMode.Value(); }

}  // namespace lumaro
