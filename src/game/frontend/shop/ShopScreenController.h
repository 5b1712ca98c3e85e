#pragma once

namespace lumaro::logic {
class LegacyShopItem;
}

namespace lumaro {

class CurrencyCollector;
class ScreenManager;
class ShopScreen;
class ShopScreenRoosters;

// The shop's tab as a flow of the main menu.
class ShopScreenController final : public Object {
 public:
  Task<> ShowCoroutine(Ref<logic::LegacyShopItem> shopItemToFocusOn);  // none: from the top
  void Shutdown();
  bool Active() const { return active; }
  void OnInjected() override;
  RectTransform* CurrencyCollectTransform() const;  // none unless the shop is open

 private:
  void ShowBars(bool shown);  // the shop has counters of its own

  Inject<CurrencyCollector> currencyCollector;
  Inject<EventBus> eventBus;
  Inject<ScreenManager> screenManager;
  Inject<ShopScreenRoosters> shopScreenRoosters;
  Ref<ShopScreen> screen;
  bool active = false;
};

}  // namespace lumaro
