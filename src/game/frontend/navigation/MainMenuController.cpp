#include "game/frontend/navigation/MainMenuController.h"

#include "game/app/lifecycle/SceneContextEvents.h"
#include "game/frontend/navigation/SongCollectionEvents.h"
#include "logic/shop/ShopItem.h"

namespace lumaro {

using Place = MainMenuModel::Tab;

void MainMenuController::OnInjected() {
  contextDisabled->Add({this, [this](ContextDisabledEvent) { model->AnimateInFromSongShown = false; }});
}

Task<> MainMenuController::Open(Place tab, MainMenuState state, MenuTabRequest request) {
  MenuTab* flow = flows.at(tab);
  if (flow->Active()) co_return co_await flow->ShowAgain(request);
  EndCurrentFlows();
  model->SetActiveTab(tab);
  if (tab != Place::Main || !ShowSilently) eventBus->Fire(MainMenuControllerStateChangedEvent{state});
  co_await flow->ShowCoroutine(request);
}

Task<> MainMenuController::StartPlaySongFlow(bool forced, PlaySongScreen_TransitionInType transitionInType) {
  if (!forced && (SongFlowActive() || model->ActiveTab() == Place::Main)) {
    eventBus->Fire(ShowSongCollectionEvent{ShowSongCollectionEvent::Style::WantsHide});
    return {};
  }
  EndCurrentFlows();
  return Open(Place::Main, MainMenuState::PlaySong, {.Home = transitionInType});
}

Task<> MainMenuController::StartShopFlow(Ref<logic::LegacyShopItem> shopItemToFocusOn) {
  return Open(Place::Shop, MainMenuState::Shop, {.ShopItem = std::move(shopItemToFocusOn)});
}

Task<> MainMenuController::StartEventsFlow(bool showRewardsIfPossible) {
  return Open(Place::Events, MainMenuState::Events, {.ShowEventRewards = showRewardsIfPossible});
}

Task<> MainMenuController::StartSocialFlow(SocialTab switchToTab) {
  return Open(Place::Social, MainMenuState::Social, {.Social = switchToTab});
}

Task<> MainMenuController::StartLeaderboardFlow() { return Open(Place::Leaderboard, MainMenuState::League); }

Task<> MainMenuController::StartCustomisationsFlow(std::optional<CustomisationsScreenTab> optionalTab) {
  return Open(Place::Customisations, MainMenuState::Customisations, {.Customisations = optionalTab});
}

Task<> MainMenuController::StartFlow(Place tab) {
  switch (tab) {
    case Place::Main: return StartPlaySongFlow(/*forced=*/false, PlaySongScreen_TransitionInType::ForceShowRewards);
    case Place::Leaderboard: return StartLeaderboardFlow();
    case Place::Shop: return StartShopFlow();
    case Place::Events: return StartEventsFlow();
    case Place::Social: return StartSocialFlow();
    case Place::Customisations: return StartCustomisationsFlow();
    case Place::None: break;
  }
  return {};
}

bool MainMenuController::SongFlowActive() const {
  const auto home = flows.find(Place::Main);
  return home != flows.end() && home->second->Active();
}

void MainMenuController::ShowHomeSilently() {
  if (SongFlowActive()) return;
  ShowSilently = true;
  runner->StartCoroutine(StartPlaySongFlow(/*forced=*/false, PlaySongScreen_TransitionInType::TriggerNothing));
}

void MainMenuController::EndCurrentFlows() {
  for (const auto& [tab, flow] : flows)
    if (flow->Active()) flow->Shutdown();
}

}  // namespace lumaro
