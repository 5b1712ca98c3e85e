#pragma once
#include "core/objects/Inject.h"
#include "core/tasks/Task.h"
#include "game/frontend/navigation/MainMenuModel.h"

namespace lumaro {

class ContextScreens;
class CreateProfileScreenController;
class MainMenuController;
class ScreenManager;

// Opens the menus with one of their tabs, and closes them all before a song.
class FrontendState final : public Object {
 public:
  enum class FlowType { None, Main, CreateProfile, Events };
  void ShowTabBar(bool visible, MainMenuModel::Tab startingTab);  // call it before opening the first tab
  Task<> SwitchToFlowCoroutine(FlowType type);
  Task<> CleanupFrontend();

 private:
  Task<> StartEventsFlowWithBars();

  Inject<ScreenManager> screenManager;
  Inject<MainMenuController> mainMenu;
  Inject<MainMenuModel> model;
  Inject<CreateProfileScreenController> createProfile;
  Inject<ContextScreens> screens;
};

}  // namespace lumaro
