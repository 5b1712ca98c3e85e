#include "game/GameComponents.h"

#include "engine/EngineComponents.h"
#include "engine/assets/ObjectTemplate.h"
#include "game/app/AppComponents.h"
#include "game/app/contexts/DiContext.h"
#include "game/assets/AssetComponents.h"
#include "game/frontend/playsong/PlaySongScreen.h"
#include "game/rhythmgame/hud/SongComponents.h"
#include "game/rhythmgame/music/SoundComponents.h"
#include "game/rhythmgame/results/ResultsComponents.h"
#include "game/startup/AppInstallers.h"
#include "game/startup/AppStartup.h"
#include "game/ui/PrefabsScene.h"
#include "game/ui/canvas/GameCanvas.h"
#include "game/ui/images/ImageComponents.h"
#include "game/ui/lists/FlowGridScroll.h"
#include "game/ui/lists/FlowListConfig.h"
#include "game/ui/lists/FlowListScroll.h"
#include "game/ui/lists/ListBuilder.h"
#include "game/ui/loading/LoadingScreen.h"
#include "game/ui/popups/PopupScreen.h"
#include "game/ui/theme/Widgets.h"

namespace lumaro {

// Each folder with components has its line.
void RegisterGameComponents() {
  RegisterEngineComponents();
  RegisterAppComponents();
  RegisterAssetComponents();
  RegisterSoundComponents();
  RegisterImageComponents();
  RegisterSongComponents();
  Widgets::Provide();
  RegisterComponents<AppStartup, BootstrapInstaller, AppInstaller, SessionInstaller>();
  RegisterComponents<GameCanvas, PrefabsScene, LoadingScreen, LoadingScreenUIExtra>();
  RegisterComponents<FlowListScroll, FlowGridScroll, FlowListConfig, ListBuilder>();
  RegisterResultsComponents();
  RegisterComponents<PlaySongScreen, PopupScreen, ErrorPopupScreen>();
  ObjectTemplate::LeaveOutOfDrafts<UIScreen, DiContext>();  // they come with templates of their own
}

}  // namespace lumaro
