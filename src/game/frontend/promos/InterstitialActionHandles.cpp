#include "game/frontend/promos/InterstitialActionHandles.h"

#include "game/frontend/navigation/MainMenuController.h"
#include "game/frontend/options/account/signin/AccountBindingsSignInDialog.h"
#include "game/services/support/URLUtils.h"
#include "game/ui/screens/ScreenManager.h"

namespace lumaro {

void LinkInterstitialActionHandle::RunAction(config::LinkInterstitialActionTemplate& link, Callback<int> onComplete) {
  const std::string url = URLUtils::GetURLForLinkInterstitial(link);
  URLUtils::Open(url);
  if (onComplete) onComplete(url.empty() ? 0 : 1);
}

void GoToShopInterstitialActionHandle::RunAction(
    config::GoToShopInterstitialActionTemplate&, Callback<int> onComplete) {
  if (onComplete) onComplete(0);
  coroutineRunner->StartCoroutine(mainMenuController->StartShopFlow());
}

void GoToAccountBindingsInterstitialActionHandle::RunAction(
    config::GoToAccountBindingsInterstitialActionTemplate&, Callback<int> onComplete) {
  onCompleteCallback = std::move(onComplete);
  const auto open = [this](AccountBindingsSignInDialog* dialog) {
    if (!dialog || !dialog->CanEnter()) return OnScreenClose(nullptr);
    dialog->Enter();
    dialog->OnScreenClose.Add(this, &GoToAccountBindingsInterstitialActionHandle::OnScreenClose);
  };
  screenManager->RequestScreen<AccountBindingsSignInDialog>({this, open});
}

void GoToAccountBindingsInterstitialActionHandle::OnScreenClose(UIScreen* uiScreen) {
  if (uiScreen) uiScreen->OnScreenClose.Remove(this, &GoToAccountBindingsInterstitialActionHandle::OnScreenClose);
  if (const Callback<int> complete = std::exchange(onCompleteCallback, {})) complete(0);
}

}  // namespace lumaro
