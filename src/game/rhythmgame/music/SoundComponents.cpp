#include "game/rhythmgame/music/SoundComponents.h"

#include "game/rhythmgame/equaliser/AudioEqualizerElement.h"
#include "game/rhythmgame/equaliser/MeshCore.h"
#include "game/rhythmgame/equaliser/MeshSplineEqualizerCore.h"
#include "game/rhythmgame/look/visualizer/VisualizerFrequency.h"
#include "game/rhythmgame/music/AudioButton.h"
#include "game/rhythmgame/music/AudioToggle.h"
#include "game/rhythmgame/music/NoxAudio.h"
#include "game/rhythmgame/music/PlayAudioAction.h"

namespace lumaro {

void RegisterSoundComponents() {
  RegisterComponents<AudioButton, AudioToggle, NoxAudio, PlayAudioAction, ScalingEqualizerElement, AudioEqualizerElement, MeshCore>();
  RegisterComponents<AudioScaleEqualizerElement, FrequencyRotatorUIElement, FrequencyRangeListener, VisualizerFrequencyRotator, VisualizerFrequencyScaler, MeshSplineEqualizerCore>();
}

}  // namespace lumaro
