#pragma once
#include "core/tasks/TaskRunner.h"
#include "game/frontend/mainmenu/MainMenuModel.h"
#include "game/frontend/playsong/PlaySongScreenController.h"
#include "game/frontend/profile/customisations/CustomisationsScreenTab.h"
#include "game/frontend/social/SocialTab.h"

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

// The way around the front end: one flow at a time, and whoever sends the player somewhere asks here.
//   coroutineRunner->StartCoroutine(mainMenu->StartShopFlow());
class MainMenuController final : public Object {
 public:
  void Show(bool visible, MainMenuModel::Tab startingTab);  // the tab bar, before the first flow

  Task<> StartPlaySongFlow(bool forced = false,
                           PlaySongTransitionInType transitionInType = PlaySongTransitionInType::Normal);
  Task<> StartShopFlow(Ref<logic::LegacyShopItem> shopItemToFocusOn = {});
  Task<> StartEventsFlow(bool showRewardsIfPossible = false);
  Task<> StartSocialFlow(SocialTab switchToTab = SocialTab::None);
  Task<> StartLeaderboardFlow();
  Task<> StartCustomisationsFlow(std::optional<CustomisationsScreenTab> optionalTab = {});
  Task<> StartFlow(MainMenuModel::Tab tab);  // the one of this tab, as its button does
  void ShowHomeSilently();                   // behind a dialog, so that the player is there when it closes
  void EndCurrentFlows();
  bool SongFlowActive() const { return playSong->Active(); }
  void RefreshRoostering();  // the badges on the tabs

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
