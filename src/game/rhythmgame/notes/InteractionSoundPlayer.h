#pragma once
#include "data/Ptr.h"
#include "game/rhythmgame/SongClasses.h"
#include "model/assets.fwd.h"
#include "model/noxaudio.fwd.h"

namespace lumaro::logic {
class MetaAudioInfoDataProvider;
}

namespace lumaro {

class DeviceSettings;
class EngineFactory;
class PlayAudioAction;

// Plays short sounds when notes are hit. With Bluetooth, these sounds would be too late, so it plays only the sound for
// collecting. While an author writes a beatmap, all notes except stars use the same simple sound. The configuration can
// name a template for it (InteractionEngineAsset). Its root needs a PlayAudioAction with the sound.
class InteractionSoundPlayer final : public Object {
 public:
  enum class SoundType { TapSound, HoldStartSound, HoldEndSound, FlickSound, StarSound, BeatmappingInteractionSound };

  void PlaySoundEffect(SoundType soundType);
  void PlayTap() { PlaySoundEffect(SoundType::TapSound); }
  void PlayHoldStart() { PlaySoundEffect(SoundType::HoldStartSound); }
  void PlayFlick() { PlaySoundEffect(SoundType::FlickSound); }
  void PlayStarSound() { PlaySoundEffect(SoundType::StarSound); }
  void PlayRivalHitSound() { PlaySoundEffect(SoundType::StarSound); }
  void PlayHoldEnd();  // developers can silence it
  void OnInjected() override;

 private:
  bool ShouldPlaySound(SoundType soundType) const;
  bool BeatmappingMode() const;
  Task<> PlayEngineInteractionSound(Ptr<noxaudio::AudioTrigger> trigger);

  Inject<config::GameConfig> gameConfig;
  Inject<DeviceSettings> deviceSettings;
  Inject<logic::MetaAudioInfoDataProvider> audioInfo{optional};
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<EventBus> eventBus;
  Inject<EngineFactory> engineFactory{optional};
  Inject<assets::AssetsConfig> assets{optional};
  Ref<PlayAudioAction> interactionSound;  // only while an author writes a beatmap
};

}  // namespace lumaro
