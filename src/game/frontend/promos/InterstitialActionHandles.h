#pragma once
#include "core/tasks/TaskRunner.h"
#include "game/frontend/promos/InterstitialActionHandle.h"

namespace lumaro {

class MainMenuController;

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

}  // namespace lumaro
