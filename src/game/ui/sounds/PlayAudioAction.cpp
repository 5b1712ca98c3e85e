#include "game/ui/sounds/PlayAudioAction.h"

#include "game/audio/NoxAudio.h"
#include "game/config/Config.h"

namespace lumaro {

void PlayAudioAction::PerformAction(float) {
  if (Mute || std::exchange(soundEffectPlayed, true)) return;
  const Ref<NoxAudio> audio = *NoxAudio::Instance;
  const auto* event = audio && audioEventId != 0 ? Config::AudioConfig().GetAudioEventById(audioEventId) : nullptr;
  if (event) audio->PostAudioEvent(event, 0, {}, Owner().get());
}

}  // namespace lumaro
