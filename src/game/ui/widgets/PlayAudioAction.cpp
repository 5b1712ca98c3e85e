#include "game/ui/widgets/PlayAudioAction.h"

#include "game/audio/NoxAudio.h"
#include "game/config/Config.h"

namespace lumaro {

void PlayAudioAction::PerformAction(float) {
  if (Mute || std::exchange(soundEffectPlayed, true)) return;
  const Ref<NoxAudio> audio = *NoxAudio::Instance;
  if (audio && audioEventId)
    audio->PostAudioEvent(Config::AudioConfig().GetAudioEventById(audioEventId), 0, {}, Owner().get());
}

}  // namespace lumaro
