#include "game/frontend/options/account/login/PlayerLoginUI.h"

#include "game/services/login/LoginPicker.h"
#include "game/services/login/providers/AuthProvider.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void PlayerLoginUI::OnInjected() {
  UIScreen::OnInjected();
  if (loginButton) loginButton->AddListener({this, [this] { RunWhileOpen(SignIn()); }});
  if (playWithOutButton) playWithOutButton->AddListener({this, &PlayerLoginUI::CloseScreen});
}

void PlayerLoginUI::Setup(const Ref<LoginPicker>& picker) {
  loginPicker = picker;
  loginProvider = picker->GetProvider(LoginBy::GKID);
  SetDestroyOnTransitionOut(true);
}

void PlayerLoginUI::Enter(Callback<> onTransitionComplete) {
  Logger::Log("Startup", "PlayerLoginUI::Enter");
  UIScreen::Enter(std::move(onTransitionComplete));
  if (loginProvider) RunWhileOpen(InitProvider());
  else CloseScreen();
}

void PlayerLoginUI::ShowLoading(bool isLoading) {
  LoadingPanel->SetActive(isLoading);
  LoadedPanel->SetActive(!isLoading);
}

Task<> PlayerLoginUI::InitProvider() {
  ShowLoading(true);
  co_await loginProvider->LoadCredentials();
  ShowLoading(false);
  if (!loginProvider->IsSignedIn()) co_return;
  Logger::Log("Startup", "PlayerLoginUI, already Signed in");
  CloseScreen();
}

Task<> PlayerLoginUI::SignIn() {
  ShowLoading(true);
  co_await loginProvider->SignIn();
  ShowLoading(false);
  if (loginProvider->IsSignedIn()) CloseScreen();
}

void PlayerLoginUI::CloseScreen() {
  if (std::exchange(hasAnswered, true)) return;
  const auto goOn = [picker = loginPicker] { picker->OnlineOrMock(); };
  const auto close = [this, goOn] {
    if (CanClose()) Close({loginPicker.get(), goOn});
    else goOn();
  };
  loadingScreenController->Show(LoadingScreenType::Default, {this, close});
}

void PlayerLoginUI::OnDestroyed() {
  UIScreen::OnDestroyed();
  Logger::Log("Startup", "PlayerLoginUI::Ondestroy");
}

}  // namespace lumaro
