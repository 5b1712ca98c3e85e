#include "game/rhythmgame/music/MusicFeature.h"

#include "game/rhythmgame/music/AudioEqualizerElement.h"
#include "game/rhythmgame/music/BeatmapPlayer.h"
#include "game/rhythmgame/music/MeshSplineEqualizerCore.h"
#include "game/rhythmgame/music/MusicPlayer.h"
#include "game/rhythmgame/music/MusicPlayerData.h"
#include "game/rhythmgame/music/MusicPlayerPlaybackTime.h"
#include "game/rhythmgame/music/PlaybackSpeed.h"
#include "game/rhythmgame/music/VisualizerFrequency.h"

namespace lumaro {

void MusicFeature::BindApp(DiContainer& app) {
  app.Bind<PlaybackSpeed>();
  app.Bind<Signal<MusicStarted>>();
  app.Bind<MusicPlayer>();
  app.Bind<MusicPlayerPlaybackTime>();
  app.Bind<BeatmapPlayer>().And<iBeatmapPlayer>();
}

void MusicFeature::RegisterTypes() {
  RegisterComponents<AudioEqualizerElement, AudioScaleEqualizerElement, FrequencyRangeListener,
                     VisualizerFrequencyRotator, VisualizerFrequencyScaler, MeshSplineEqualizerCore>();
}

}  // namespace lumaro
