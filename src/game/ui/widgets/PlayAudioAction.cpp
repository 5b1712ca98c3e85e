#include "game/ui/widgets/PlayAudioAction.h"

#include "game/audio/NoxAudio.h"

namespace lumaro {

void PlayAudioAction::PerformAction(float) {
  if (Mute || std::exchange(soundEffectPlayed, true)) return;
  const Ref<NoxAudio> audio = *NoxAudio::Instance;
  if (audio && !audioEventId.empty()) audio->PostEvent(audioEventId, Owner().get());
}

}  // namespace lumaro
