#pragma once
#include "core/tasks/TaskRunner.h"
#include "game/frontend/promos/InterstitialActionHandle.h"
#include "model/config/onboarding.fwd.h"

namespace lumaro {

class MainMenuController;
class ScreenManager;
class UIScreen;

// Opens the record's link in the browser. The result is 1, or 0 if the record has no link.
class LinkInterstitialActionHandle final
    : public AbstractInterstitialActionTemplateHandleT<config::LinkInterstitialActionTemplate> {
 private:
  void RunAction(config::LinkInterstitialActionTemplate& link, Callback<int> onComplete) override;
};

// Reports the result 0 and then opens the shop.
class GoToShopInterstitialActionHandle final
    : public AbstractInterstitialActionTemplateHandleT<config::GoToShopInterstitialActionTemplate> {
 private:
  void RunAction(config::GoToShopInterstitialActionTemplate&, Callback<int> onComplete) override;

  Inject<ICoroutineRunner> coroutineRunner;
  Inject<MainMenuController> mainMenuController;
};

// Opens the account dialog, where the player can sign in. The result 0 is reported when the dialog starts to close.
class GoToAccountBindingsInterstitialActionHandle final
    : public AbstractInterstitialActionTemplateHandleT<config::GoToAccountBindingsInterstitialActionTemplate> {
 private:
  void RunAction(config::GoToAccountBindingsInterstitialActionTemplate&, Callback<int> onComplete) override;
  void OnScreenClose(UIScreen* uiScreen);

  Inject<ScreenManager> screenManager;
  Callback<int> onCompleteCallback;
};

}  // namespace lumaro
