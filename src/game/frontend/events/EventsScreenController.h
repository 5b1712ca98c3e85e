#pragma once
#include "game/frontend/navigation/MainMenuController.h"

namespace lumaro {

class EventsScreen;
class EventsScreenModel;
class ScreenManager;

// Opens and closes the events tab.
class EventsScreenController final : public MenuTab {
 public:
  Task<> ShowCoroutine(MenuTabRequest request) override;
  Task<> ShowAgain(MenuTabRequest request) override;  // after a dialog that has shown what a song gave
  void Shutdown() override;
  void AllowedToShowBonusCardsVideoAdPopup(bool allowed);  // applies to the next time the tab opens
  void OnInjected() override { mainMenu->AddTab(MainMenuModel::Tab::Events, *this); }

 private:
  void ShowBars(bool shown);

  Inject<EventBus> eventBus;
  Inject<EventsScreenModel> eventsScreenModel;
  Inject<MainMenuController> mainMenu;
  Inject<ScreenManager> screenManager;
  Ref<EventsScreen> screen;
};

}  // namespace lumaro
