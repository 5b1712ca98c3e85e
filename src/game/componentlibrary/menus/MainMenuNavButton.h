#pragma once
#include "core/tasks/TaskRunner.h"
#include "engine/scene/SceneObject.h"
#include "game/frontend/navigation/MainMenuModel.h"
#include "game/frontend/navigation/SocialTab.h"

namespace lumaro {

class MainMenuController;
class UIButton;

// Makes its button open a tab of the menus, from any screen or dialog.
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

// Opens one page of the friends tab.
class MainMenuNavSocialButton final : public MainMenuNavButton {
  void GoToLocation(MainMenuModel::Tab) override;
  SocialTab socialTab = SocialTab::None;

 public:
  using Authored = Fields<MainMenuNavButton, &MainMenuNavSocialButton::socialTab>;
};

}  // namespace lumaro
