#include "game/rhythmgame/soundscape/BindSoundscape.h"

#include "game/rhythmgame/equaliser/MusicEQController.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/rhythmgame/soundscape/VantorAudioState.h"

namespace lumaro {

void BindBootstrapSoundscape(DiContainer& bootstrap) {
  bootstrap.Bind<Signal<VantorAudioStateMenuSubFlowChangedEvent>>();
  bootstrap.Bind<VantorAudioState>().Lazy();  // it reads the configuration, which is bound after this
}

void BindAppSoundscape(DiContainer& app) { app.Bind<MusicEQController>().And<IMusicEQController>(); }

void BindSessionSoundscape(DiContainer& session) { session.Bind<AppMusicSelector>(); }

}  // namespace lumaro
