#include "game/ui/widgets/AudioButton.h"

#include "engine/ui/Selectable.h"
#include "game/audio/NoxAudio.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void AudioButton::OnCreated() {
  if (!sequencerButton) sequencerButton = GetComponentInChildren<UIButton>(/*includeInactive=*/true);
  if (!standardButton) standardButton = GetComponentInChildren<Selectable>(/*includeInactive=*/true);
}

bool AudioButton::IsDisabled() const {
  if (sequencerButton) return !sequencerButton->Interactable();
  return standardButton && !standardButton->IsInteractable();
}

// Plays the sound on an audio object of its own and does not stop it with the button. Many buttons close their screen
// at once.
void AudioButton::Post(const std::string& sound) {
  const Ref<NoxAudio> audioWrapper = *NoxAudio::Instance;
  if (!sound.empty() && audioWrapper && audioWrapper->SoundEnabled()) audio::Post(sound, NoxAudio::EngineId(*Owner()));
}

void AudioButton::OnDestroyed() { audio::UnregisterObject(NoxAudio::EngineId(*Owner())); }

}  // namespace lumaro
