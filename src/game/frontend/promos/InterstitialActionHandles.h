#pragma once
#include "core/tasks/TaskRunner.h"
#include "game/frontend/promos/InterstitialActionHandle.h"

namespace lumaro {

class MainMenuController;
class ScreenManager;
class UIScreen;

// Opens the record's link in the browser. Completes with 1, or with 0 when the record has no link.
class LinkInterstitialActionHandle final
    : public AbstractInterstitialActionTemplateHandleT<config::LinkInterstitialActionTemplate> {
 private:
  void RunAction(config::LinkInterstitialActionTemplate& link, Callback<int> onComplete) override;
};

// Completes with 0, and then takes the player to the shop.
class GoToShopInterstitialActionHandle final
    : public AbstractInterstitialActionTemplateHandleT<config::GoToShopInterstitialActionTemplate> {
 private:
  void RunAction(config::GoToShopInterstitialActionTemplate&, Callback<int> onComplete) override;

  Inject<ICoroutineRunner> coroutineRunner;
  Inject<MainMenuController> mainMenuController;
};

// Offers the link to the player's music library. Completes with 1 at once, while the dialog is still loaded.
class AppleMusicInterstitialActionHandle final
    : public AbstractInterstitialActionTemplateHandleT<config::AppleMusicInterstitialActionTemplate> {
 private:
  void RunAction(config::AppleMusicInterstitialActionTemplate&, Callback<int> onComplete) override;

  Inject<ScreenManager> screenManager;
};

// Opens the account dialog, where the player signs in. Completes with 0 when the dialog begins to close.
class GoToAccountBindingsInterstitialActionHandle final
    : public AbstractInterstitialActionTemplateHandleT<config::GoToAccountBindingsInterstitialActionTemplate> {
 private:
  void RunAction(config::GoToAccountBindingsInterstitialActionTemplate&, Callback<int> onComplete) override;
  void OnScreenClose(UIScreen* uiScreen);

  Inject<ScreenManager> screenManager;
  Callback<int> onCompleteCallback;
};

}  // namespace lumaro
