#pragma once
#include <map>

#include "core/tasks/TaskRunner.h"
#include "game/frontend/navigation/MainMenuModel.h"
#include "game/frontend/navigation/MenuTab.h"

namespace lumaro {

struct ContextDisabledEvent;

// Opens the tabs of the menus, one at a time. Use it to send the player to another tab.
//   coroutineRunner->StartCoroutine(mainMenu->StartShopFlow());
class MainMenuController final : public Object {
 public:
  void AddTab(MainMenuModel::Tab tab, MenuTab& flow) { flows[tab] = &flow; }  // each tab's controller calls it

  Task<> StartPlaySongFlow(bool forced = false,
                           PlaySongScreen_TransitionInType transitionInType = PlaySongScreen_TransitionInType::Normal);
  Task<> StartShopFlow(Ref<logic::LegacyShopItem> shopItemToFocusOn = {});
  Task<> StartEventsFlow(bool showRewardsIfPossible = false);
  Task<> StartSocialFlow(SocialTab switchToTab = SocialTab::None);
  Task<> StartLeaderboardFlow();
  Task<> StartCustomisationsFlow(std::optional<CustomisationsScreenTab> optionalTab = {});
  Task<> StartFlow(MainMenuModel::Tab tab);  // opens this tab, like its button
  // Opens the home screen behind a dialog, so that it is there when the dialog closes.
  void ShowHomeSilently();
  bool ShowSilently = false;  // the next opening of the home screen keeps the song, and does not start its music
  void EndCurrentFlows();
  bool SongFlowActive() const;
  void RefreshRoostering() { model->BadgesOutdated.Dispatch(); }  // updates the badges of the tabs

  void OnInjected() override;

 private:
  Task<> Open(MainMenuModel::Tab tab, MainMenuState state, MenuTabRequest request = {});

  Inject<EventBus> eventBus;
  Inject<ICoroutineRunner> runner;
  Inject<MainMenuModel> model;
  Inject<Signal<ContextDisabledEvent>> contextDisabled;
  std::map<MainMenuModel::Tab, MenuTab*> flows;  // services of the same context
};

}  // namespace lumaro
