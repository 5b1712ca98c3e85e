#include "game/rhythmgame/music/SoundComponents.h"

#include "game/audio/NoxAudio.h"
#include "game/rhythmgame/equaliser/AudioEqualizerElement.h"
#include "game/rhythmgame/equaliser/MeshCore.h"
#include "game/rhythmgame/equaliser/MeshSplineEqualizerCore.h"
#include "game/rhythmgame/look/visualizer/VisualizerFrequency.h"
#include "game/ui/sounds/AudioButton.h"
#include "game/ui/sounds/AudioToggle.h"
#include "game/ui/sounds/PlayAudioAction.h"

namespace lumaro {

void RegisterSoundComponents() {
  RegisterComponents<AudioButton, AudioToggle, NoxAudio, PlayAudioAction, ScalingEqualizerElement,
                     AudioEqualizerElement, MeshCore>();
  RegisterComponents<AudioScaleEqualizerElement, FrequencyRotatorUIElement, FrequencyRangeListener,
                     VisualizerFrequencyRotator, VisualizerFrequencyScaler, MeshSplineEqualizerCore>();
}

}  // namespace lumaro
