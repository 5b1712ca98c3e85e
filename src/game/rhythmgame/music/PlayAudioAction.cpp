#include "game/rhythmgame/music/PlayAudioAction.h"

#include "game/rhythmgame/music/NoxAudio.h"
#include "game/startup/Config.h"

namespace lumaro {

void PlayAudioAction::PerformAction(float) {
  if (Mute || std::exchange(soundEffectPlayed, true)) return;
  const Ref<NoxAudio> audio = *NoxAudio::Instance;
  const auto* event = audio && audioEventId != 0 ? Config::AudioConfig().GetAudioEventById(audioEventId) : nullptr;
  if (event) audio->PostAudioEvent(event, 0, {}, Owner().get());
}

}  // namespace lumaro
