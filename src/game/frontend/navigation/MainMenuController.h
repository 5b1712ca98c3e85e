#pragma once
#include "core/tasks/TaskRunner.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/navigation/CustomisationsScreenTab.h"
#include "game/frontend/navigation/MainMenuModel.h"
#include "game/frontend/navigation/SocialTab.h"

namespace lumaro {

namespace logic {
class LegacyShopItem;
}
class CustomisationsScreenController;
class EventsScreenController;
class LeagueScreenController;
class ShopScreenController;
class SocialScreenController;
struct ContextDisabledEvent;

// Opens the tabs of the menus, one at a time. Use it to send the player to another tab.
//   coroutineRunner->StartCoroutine(mainMenu->StartShopFlow());
class MainMenuController final : public Object {
 public:
  void Show(bool visible, MainMenuModel::Tab startingTab);  // shows the tab bar; call it before opening the first tab

  Task<> StartPlaySongFlow(bool forced = false,
                           PlaySongTransitionInType transitionInType = PlaySongTransitionInType::Normal);
  Task<> StartShopFlow(Ref<logic::LegacyShopItem> shopItemToFocusOn = {});
  Task<> StartEventsFlow(bool showRewardsIfPossible = false);
  Task<> StartSocialFlow(SocialTab switchToTab = SocialTab::None);
  Task<> StartLeaderboardFlow();
  Task<> StartCustomisationsFlow(std::optional<CustomisationsScreenTab> optionalTab = {});
  Task<> StartFlow(MainMenuModel::Tab tab);  // opens this tab, like its button
  // Opens the home screen behind a dialog, so that it is there when the dialog closes.
  void ShowHomeSilently();
  void EndCurrentFlows();
  bool SongFlowActive() const { return playSong->Active(); }
  void RefreshRoostering();  // updates the badges of the tabs

  void OnInjected() override;

 private:
  void Enter(MainMenuModel::Tab tab, MainMenuState state, bool silently = false);

  Inject<EventBus> eventBus;
  Inject<ICoroutineRunner> runner;
  Inject<ScreenManager> screenManager;
  Inject<MainMenuModel> model;
  Inject<PlaySongScreenController> playSong;
  Inject<ShopScreenController> shop;
  Inject<EventsScreenController> events;
  Inject<SocialScreenController> social;
  Inject<LeagueScreenController> league;
  Inject<CustomisationsScreenController> customisations;
  Inject<Signal<ContextDisabledEvent>> contextDisabled;
};

}  // namespace lumaro
