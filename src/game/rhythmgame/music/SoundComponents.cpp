#include "game/rhythmgame/music/SoundComponents.h"

#include "game/rhythmgame/equaliser/BaseSongEqualizerElement.h"
#include "game/rhythmgame/music/AudioButton.h"
#include "game/rhythmgame/music/NoxAudio.h"

namespace lumaro {

void RegisterSoundComponents() { RegisterComponents<AudioButton, AudioScaleEqualizerElement, NoxAudio, ScalingEqualizerElement>(); }

}  // namespace lumaro
