#include "game/rhythmgame/soundscape/SoundscapeFeature.h"

#include "game/rhythmgame/music/MusicEQController.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/rhythmgame/soundscape/VantorAudioState.h"

namespace lumaro {

void SoundscapeFeature::BindBootstrap(DiContainer& bootstrap) {
  bootstrap.Bind<Signal<VantorAudioStateMenuSubFlowChangedEvent>>();
  bootstrap.Bind<VantorAudioState>().Lazy();  // its configuration is bound later
}

void SoundscapeFeature::BindApp(DiContainer& app) { app.Bind<MusicEQController>().And<IMusicEQController>(); }

void SoundscapeFeature::BindSession(DiContainer& session) { session.Bind<AppMusicSelector>(); }

}  // namespace lumaro
