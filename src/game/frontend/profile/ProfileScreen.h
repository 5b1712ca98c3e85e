#pragma once
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class MainMenuController;
class ProfileScreenController;
class ProfileStatsDataProvider;
class ProfileStatsElement;
class UIButton;

// The player's own card and statistics, and the way to another look.
class ProfileScreen final : public UIDialog {
 public:
  void RefreshGlobalRank();

  void OnInjected() override;

 protected:
  Task<> TransitionIn() override;
  Task<> TransitionOut() override;

 private:
  Inject<MainMenuController> mainMenu;
  Inject<ProfileStatsDataProvider> profileDataProvider;

  std::vector<Ref<UIButton>> closeButtons;
  Ref<UIButton> customiseButton;
  Ref<ProfileStatsElement> statsUi;

 public:
  using Authored =
      Fields<UIDialog, &ProfileScreen::closeButtons, &ProfileScreen::customiseButton, &ProfileScreen::statsUi>;
};

// Makes a button open the profile.
class ProfileButton final : public Component {
 public:
  void OnInjected() override;

 private:
  Inject<ProfileScreenController> controller{optional};

  Ref<UIButton> button;

 public:
  using Authored = Fields<Component, &ProfileButton::button>;
};

}  // namespace lumaro
