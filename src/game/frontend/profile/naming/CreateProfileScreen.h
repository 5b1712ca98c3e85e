#pragma once
#include "game/frontend/profile/naming/NameEntryDialog.h"

namespace lumaro {

class CreateProfileScreenController;
class MainMenuController;
class MainMenuModel;

// Asks a new player for a name.
class CreateProfileScreen final : public NameEntryDialog {
 public:
  BackKey OnBackKey() override { return BackKey::Stays; }
  void OnInjected() override;

 private:
  void ProfileSetupComplete(const std::string& username, Callback<bool> successCallback) override;
  Task<> TransitionIn() override;
  Task<> TransitionOut() override;

  Inject<EventBus> eventBus;
  Inject<ScreenManager> screenManager;
  Inject<CreateProfileScreenController> controller;
  Inject<MainMenuController> mainMenuController;
  Inject<MainMenuModel> mainMenuModel;

  Ref<UIButton> closeButton;

  // Remember which bars were hidden here, so that only those are shown again.
  bool hidesCurrencies = false, hidesPlayer = false;

 public:
  using Authored = Fields<NameEntryDialog, &CreateProfileScreen::closeButton>;
};

}  // namespace lumaro
