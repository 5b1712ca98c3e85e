#pragma once
#include "game/ui/screens/UIScreen.h"

namespace lumaro {

class AuthProvider;
class LoadingScreenController;
class LoginPicker;
class UIButton;

// Shown before the login: the player signs in with an account of our company, or plays without one. The screen closes
// by itself when the player is already signed in, or when this device does not offer that sign-in.
class PlayerLoginUI final : public UIScreen {
 public:
  void Setup(const Ref<LoginPicker>& picker);
  void Enter(Callback<> onTransitionComplete = {}) override;
  void OnInjected() override;
  void OnDestroyed() override;

 private:
  Task<> InitProvider();
  Task<> SignIn();
  void ShowLoading(bool isLoading);
  void CloseScreen();

  Inject<LoadingScreenController> loadingScreenController;
  Ref<LoginPicker> loginPicker;
  Ref<AuthProvider> loginProvider;
  Ref<SceneObject> LoadingPanel, LoadedPanel;
  Ref<UIButton> loginButton, playWithOutButton;  // each can be null
  bool hasAnswered = false;

 public:
  using Authored = Fields<UIScreen, &PlayerLoginUI::LoadingPanel, &PlayerLoginUI::LoadedPanel,
                          &PlayerLoginUI::loginButton, &PlayerLoginUI::playWithOutButton>;
};

}  // namespace lumaro
