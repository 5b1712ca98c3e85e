#pragma once
#include "game/frontend/navigation/MenuTab.h"

namespace lumaro {

class CurrencyCollector;
class MainMenuController;
class ScreenManager;
class ShopScreen;
class ShopScreenRoosters;
class VantorPaymentsLifecycle;

// Opens and closes the shop tab.
class ShopScreenController final : public MenuTab {
 public:
  Task<> ShowCoroutine(MenuTabRequest request) override;
  void Shutdown() override;
  void OnInjected() override;
  RectTransform* CurrencyCollectTransform() const;  // null unless the shop is open

 private:
  void ShowBars(bool shown);  // the currency and profile bars; they are hidden while the shop is open

  Inject<CurrencyCollector> currencyCollector;
  Inject<EventBus> eventBus;
  Inject<MainMenuController> mainMenu;
  Inject<ScreenManager> screenManager;
  Inject<ShopScreenRoosters> shopScreenRoosters;
  Inject<VantorPaymentsLifecycle> payments;
  Ref<ShopScreen> screen;
};

}  // namespace lumaro
