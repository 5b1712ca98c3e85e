#include "game/startup/FrontendInstaller.h"

#include "game/app/contexts/DiEngineBehaviour.h"
#include "game/app/contexts/DiEngineContainer.h"
#include "game/frontend/FrontendContextScreens.h"
#include "game/frontend/mainmenu/MainMenuController.h"
#include "game/startup/SceneContextEvents.h"
#include "game/ui/EngineFactory.h"

namespace lumaro {

void FrontendInstaller::InstallTo(DiEngineContainer& container) {
  container.Bind<DiEngineBehaviour>().And<IDiUpdater>().And<IDiLateUpdater>();
  container.Bind<EngineFactory>();
  container.Bind<Signal<ContextEnabledEvent>>();
  container.Bind<Signal<ContextDisabledEvent>>();
  container.Bind<MainMenuModel>();
  container.Bind<MainMenuController>();
  container.Bind<Signal<PlaySongScreenSetSongEvent>>();
  container.Bind<PlaySongScreenModel>();
  container.Bind<PlaySongScreenController>();
  container.Bind<FrontendContextScreens>().And<ContextScreens>();
}

}  // namespace lumaro
