#include "game/frontend/mainmenu/FrontendState.h"

#include "game/frontend/mainmenu/MainMenu.h"
#include "game/frontend/profile/naming/CreateProfileScreenController.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/CurrencyHUDProfileElement.h"
#include "game/ui/screens/ContextScreens.h"
#include "game/ui/screens/ScreenManager.h"

namespace lumaro {

void FrontendState::ShowTabBar(bool visible, MainMenuModel::Tab startingTab) {
  model->SetActiveTab(MainMenuModel::Tab::None);  // the first flow then counts as a change of tabs
  screenManager->RequestScreen<MainMenu>(
      {this, [visible, startingTab](MainMenu* menu) {
         if (!menu) return;
         menu->Setup(visible, startingTab);
         menu->Enter();
       }});
}

Task<> FrontendState::SwitchToFlowCoroutine(FlowType type) {
  switch (type) {
    case FlowType::Main: return mainMenu->StartPlaySongFlow();
    case FlowType::CreateProfile: return createProfile->ShowCoroutine();
    case FlowType::Events: return StartEventsFlowWithBars();
    case FlowType::None: break;
  }
  return {};
}

// The home screen opens the currency and profile bars itself. When the events tab opens first, they are opened here.
Task<> FrontendState::StartEventsFlowWithBars() {
  if (const auto player = co_await screenManager->GetScreen<CurrencyHUDProfileElement>(); player && player->CanEnter())
    player->Enter();
  if (const auto bar = co_await screenManager->GetScreen<CurrencyHUD>(); bar && bar->CanEnter()) bar->Enter();
  co_await mainMenu->StartEventsFlow(/*showRewardsIfPossible=*/true);
}
Task<> FrontendState::CleanupFrontend() {
  mainMenu->EndCurrentFlows();
  co_await screens->CloseAndDisableAllScreens();
}

}  // namespace lumaro
