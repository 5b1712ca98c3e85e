#include "game/startup/RhythmGameInstaller.h"

#include "game/app/contexts/DiEngineBehaviour.h"
#include "game/app/contexts/DiEngineContainer.h"
#include "game/rhythmgame/RhythmGameContextScreens.h"
#include "game/rhythmgame/hud/RhythmGameHUD.h"
#include "game/rhythmgame/hud/RhythmGameTutorialOverlay.h"
#include "game/rhythmgame/hud/SongScreens.h"
#include "game/rhythmgame/play/BindSong.h"
#include "game/rhythmgame/results/LumaroRhythmGameFlowListener.h"
#include "game/rhythmgame/visuals/BindSongVisuals.h"
#include "game/startup/SceneContextEvents.h"
#include "game/ui/canvas/GameCanvas.h"
#include "logic/song/GameSetup.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

void RhythmGameInstaller::InstallTo(DiEngineContainer& container) {
  container.Bind<DiEngineBehaviour>().And<IDiUpdater>().And<IDiLateUpdater>();
  container.Bind<EngineFactory>();
  container.Bind<Signal<ContextEnabledEvent>>();
  container.Bind<Signal<ContextDisabledEvent>>();
  container.Bind<logic::GameSetup>().FromInstance(setup);
  container.Bind<LumaroRhythmGameFlowListener>().And<IRhythmGameFlowListener>();
  BindSong(container);
  BindSongVisuals(container, *gameConfig, *assetLoader);

  const config::UIConfigScreens& screens = *gameConfig->UIConfig->Screens;
  GameCanvas& canvas = *container.Parent()->Resolve<GameCanvas>();
  BindCopyOf<RhythmGameHUD>(container, screens.RhythmGameHUD(), canvas.HudLayer()).And<IRhythmGameHUD>();
  BindCopyOf<RhythmGameTutorialOverlay>(container, screens.RhythmGameTutorialOverlay(), canvas.BottomLayer()).And<IRhythmGameTutorialOverlay>();
  container.Bind<SongScreens>().And<IRhythmGameScreens>();
  container.Bind<RhythmGameContextScreens>();
}

// The template lies with the app, so it is there at once.
template <class T>
DiBindingChain<T> RhythmGameInstaller::BindCopyOf(DiEngineContainer& container, const Ptr<assets::EngineAsset>& asset, const Ref<RectTransform>& layer) {
  Ref<T> prefab = assetLoader->Load<T>(asset);
  if (!prefab) throw InvalidOperationError(Concat("No template of a ", ShortName(KeyOf<T>()), " for the song"));
  return container.Bind<T>().FromInstanceInjected(engine::Instantiate(*prefab, layer));
}

}  // namespace lumaro
