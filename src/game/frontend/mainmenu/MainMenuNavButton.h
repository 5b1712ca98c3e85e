#pragma once
#include "core/tasks/TaskRunner.h"
#include "engine/scene/SceneObject.h"
#include "game/frontend/mainmenu/MainMenuModel.h"
#include "game/frontend/social/SocialTab.h"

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

// Leads to one page of the friends' tab.
class MainMenuNavSocialButton final : public MainMenuNavButton {
  void GoToLocation(MainMenuModel::Tab) override;
  SocialTab socialTab = SocialTab::None;

 public:
  using Authored = Fields<MainMenuNavButton, &MainMenuNavSocialButton::socialTab>;
};

}  // namespace lumaro
