#pragma once
#include "game/rhythmgame/Names.h"

namespace lumaro {

class DeviceSettings;

// The short sounds of notes that are hit. While beatmaps are written, one plain sound stands for all but the star.
class InteractionSoundPlayer final : public Object {
 public:
  enum class SoundType { TapSound, HoldStartSound, HoldEndSound, FlickSound, StarSound, BeatmappingInteractionSound };

  void PlaySoundEffect(SoundType soundType);
  void PlayTap() { PlaySoundEffect(SoundType::TapSound); }
  void PlayHoldStart() { PlaySoundEffect(SoundType::HoldStartSound); }
  void PlayFlick() { PlaySoundEffect(SoundType::FlickSound); }
  void PlayStarSound() { PlaySoundEffect(SoundType::StarSound); }
  void PlayRivalHitSound() { PlaySoundEffect(SoundType::StarSound); }
  void PlayHoldEnd();  // silent unless a developer wants it

 private:
  bool ShouldPlaySound(SoundType soundType) const;
  bool BeatmappingMode() const;

  Inject<config::GameConfig> gameConfig;
  Inject<DeviceSettings> deviceSettings;
  Inject<EventBus> eventBus;
};

}  // namespace lumaro
