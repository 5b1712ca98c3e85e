#include "game/frontend/navigation/MainMenuController.h"

#include "game/app/lifecycle/SceneContextEvents.h"
#include "game/frontend/events/EventsScreenController.h"
#include "game/frontend/leaderboards/LeagueScreen.h"
#include "game/frontend/mainmenu/MainMenu.h"
#include "game/frontend/profile/customisations/CustomisationsScreen.h"
#include "game/frontend/shop/ShopScreenController.h"
#include "game/frontend/social/SocialScreenController.h"
#include "game/ui/screens/ScreenManager.h"

namespace lumaro {

using Place = MainMenuModel::Tab;

void MainMenuController::OnInjected() {
  contextDisabled->Add({this, [this](ContextDisabledEvent) { model->AnimateInFromSongShown = false; }});
}

void MainMenuController::Show(bool visible, Place startingTab) {
  model->SetActiveTab(Place::None);  // the first flow then counts as a change of tabs
  screenManager->RequestScreen<MainMenu>(
      {this, [visible, startingTab](MainMenu* menu) {
         if (!menu) return;
         menu->Setup(visible, startingTab);
         menu->Enter();
       }});
}

void MainMenuController::Enter(Place tab, MainMenuState state, bool silently) {
  EndCurrentFlows();
  model->SetActiveTab(tab);
  if (!silently) eventBus->Fire(MainMenuControllerStateChangedEvent{state});
}

Task<> MainMenuController::StartPlaySongFlow(bool forced, PlaySongTransitionInType transitionInType) {
  if (!forced && (playSong->Active() || model->ActiveTab() == Place::Main)) {
    playSong->ToggleCollectionScreen();
    co_return;
  }
  Enter(Place::Main, MainMenuState::PlaySong, playSong->ShowSilently);
  co_await playSong->ShowCoroutine(transitionInType);
}

Task<> MainMenuController::StartShopFlow(Ref<logic::LegacyShopItem> shopItemToFocusOn) {
  if (shop->Active()) co_return;
  Enter(Place::Shop, MainMenuState::Shop);
  co_await shop->ShowCoroutine(shopItemToFocusOn);
}

Task<> MainMenuController::StartEventsFlow(bool showRewardsIfPossible) {
  if (events->Active()) co_return;
  Enter(Place::Events, MainMenuState::Events);
  co_await events->ShowCoroutine(showRewardsIfPossible);
}

Task<> MainMenuController::StartSocialFlow(SocialTab switchToTab) {
  if (social->Active()) co_return co_await social->SwitchToTab(switchToTab);
  Enter(Place::Social, MainMenuState::Social);
  co_await social->ShowCoroutine(switchToTab);
}

Task<> MainMenuController::StartLeaderboardFlow() {
  if (league->Active()) co_return;
  Enter(Place::Leaderboard, MainMenuState::League);
  co_await league->ShowCoroutine();
}

Task<> MainMenuController::StartCustomisationsFlow(std::optional<CustomisationsScreenTab> optionalTab) {
  if (customisations->Active()) co_return;
  Enter(Place::Customisations, MainMenuState::Customisations);
  co_await customisations->ShowCoroutine();
  if (!optionalTab) co_return;
  if (const auto screen = co_await screenManager->GetScreen<CustomisationsScreen>()) screen->GotoTab(*optionalTab);
}

Task<> MainMenuController::StartFlow(Place tab) {
  switch (tab) {
    case Place::Main: return StartPlaySongFlow(/*forced=*/false, PlaySongTransitionInType::ForceShowRewards);
    case Place::Leaderboard: return StartLeaderboardFlow();
    case Place::Shop: return StartShopFlow();
    case Place::Events: return StartEventsFlow();
    case Place::Social: return StartSocialFlow();
    case Place::Customisations: return StartCustomisationsFlow();
    case Place::None: break;
  }
  return {};
}

void MainMenuController::ShowHomeSilently() {
  if (SongFlowActive()) return;
  playSong->ShowSilently = true;
  runner->StartCoroutine(StartPlaySongFlow(/*forced=*/false, PlaySongTransitionInType::TriggerNothing));
}

void MainMenuController::EndCurrentFlows() {
  if (social->Active()) social->Shutdown();
  if (playSong->Active()) playSong->Shutdown();
  if (shop->Active()) shop->Shutdown();
  if (league->Active()) league->Shutdown();
  if (customisations->Active()) customisations->Shutdown();
  if (events->Active()) events->Shutdown();
}

void MainMenuController::RefreshRoostering() {
  screenManager->RequestScreen<MainMenu>(
      {this, [](MainMenu* menu) {
         if (menu) menu->RefreshRoostering();
       }});
}

}  // namespace lumaro
