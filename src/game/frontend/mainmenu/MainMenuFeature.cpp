#include "game/frontend/mainmenu/MainMenuFeature.h"

#include "game/frontend/mainmenu/FrontendInputMonitor.h"
#include "game/frontend/mainmenu/FrontendState.h"
#include "game/frontend/mainmenu/MainMenu.h"
#include "game/frontend/mainmenu/MainMenuScenePreloader.h"
#include "game/frontend/navigation/CustomisationsRooster.h"
#include "game/frontend/navigation/FrontendBackgroundScreen.h"
#include "game/frontend/navigation/MainMenuController.h"
#include "game/frontend/navigation/MainMenuModel.h"
#include "game/frontend/navigation/MenuTabButton.h"
#include "game/ui/popups/InfoPopupDialog.h"
#include "game/ui/screens/ContextScreens.h"
#include "model/config/interface.h"

namespace lumaro {

void MainMenuFeature::BindApp(DiContainer& app) { app.Bind<MainMenuScenePreloader>(); }

void MainMenuFeature::BindFrontend(DiContainer& frontend) {
  frontend.Bind<MainMenuModel>();
  frontend.Bind<MainMenuController>();
  frontend.Bind<FrontendState>();
  frontend.Bind<FrontendInputMonitor>();
  frontend.Bind<SetMainMenuVisibilityCommand>();
  frontend.Bind<ShowInfoPopupCommand>();
  frontend.Bind<Signal<SetMainMenuBackgroundEvent>>();
}

void MainMenuFeature::RegisterTypes() {
  RegisterComponents<FrontendBackgroundScreen, MainMenu, MenuTabButton, MenuTabButtonState, CustomisationsRooster>();
}

void MainMenuFeature::DefineFrontendScreens(ContextScreens& screens, const config::UIConfigScreens& assets) {
  screens.Define<FrontendBackgroundScreen>({.Layer = ScreenLayer::Bottom, .LayerIndex = 0});
  screens.Define<MainMenu>({.Layer = ScreenLayer::Top, .LayerIndex = 10});
  screens.DefineOnDemand<InfoPopupDialog>(ScreenLayer::Dialog, 4, assets.InfoPopupDialog());
}

}  // namespace lumaro
