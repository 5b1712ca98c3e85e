#include "game/frontend/shop/ShopScreenController.h"

#include "game/frontend/navigation/MainMenuController.h"
#include "game/frontend/rewardinfo/CurrencyCollector.h"
#include "game/frontend/shop/ShopScreen.h"
#include "game/frontend/shop/ShopScreenRoosters.h"
#include "game/services/payments/session/VantorPaymentsLifecycle.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/CurrencyHUDProfileElement.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/shop/ShopItem.h"

namespace lumaro {

Task<> ShopScreenController::ShowCoroutine(MenuTabRequest request) {
  if (active)
    co_return Logger::ErrorCh(
        "EventsFlow", 0, "ShopScreenController.StartFlow() called while previous flow was still active.");
  active = true;
  payments->TryAgain();
  eventBus->Fire(SetMainMenuVisibilityEvent{true});
  ShowBars(false);
  screen = co_await screenManager->GetScreen<ShopScreen>();
  const Ref<CurrencyHUD> currencyBar = co_await screenManager->GetScreen<CurrencyHUD>();
  if (!screen) co_return;
  co_await screen->WaitUntilReady();  // it may still be closing
  if (!active || !screen->CanEnter()) co_return;
  screen->Setup(request.ShopItem, currencyBar);
  shopScreenRoosters->VisitedShopTab();
  screen->Enter();
}

void ShopScreenController::OnInjected() {
  mainMenu->AddTab(MainMenuModel::Tab::Shop, *this);
  currencyCollector->DefaultCollectPoint = {this, [this] { return CurrencyCollectTransform(); }};
}

void ShopScreenController::ShowBars(bool shown) {
  eventBus->Fire(SetCurrencyHUDVisibility{shown});
  eventBus->Fire(SetProfileElementVisibility{shown});
}

void ShopScreenController::Shutdown() {
  active = false;
  ShowBars(true);
  if (screen) screen->Close();
  shopScreenRoosters->VisitedShopTab();
}

RectTransform* ShopScreenController::CurrencyCollectTransform() const {
  return active && screen ? screen->CurrencyCollectTransform.get() : nullptr;
}

}  // namespace lumaro
