#pragma once
#include "core/tasks/TaskRunner.h"
#include "engine/scene/SceneObject.h"
#include "game/frontend/mainmenu/MainMenuModel.h"

namespace lumaro {

class MainMenuController;
class UIButton;

// Makes a button lead to the place of a tab, from any screen or out of a dialog.
class MainMenuNavButton : public Component {
 public:
  void OnStarted() override;

 protected:
  virtual void GoToLocation(MainMenuModel::Tab tab);
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<MainMenuController> mainMenuController{optional};

 private:
  void OnButtonClick();
  Ref<UIButton> button;
  MainMenuModel::Tab location = MainMenuModel::Tab::None;
  bool findAndCloseDialog = false;

 public:
  using Authored = Fields<Component, &MainMenuNavButton::button, &MainMenuNavButton::location,
                          &MainMenuNavButton::findAndCloseDialog>;
};

}  // namespace lumaro
