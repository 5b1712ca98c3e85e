#pragma once

namespace lumaro::logic {
class LegacyShopItem;
}

namespace lumaro {

class CurrencyCollector;
class ScreenManager;
class ShopScreen;
class ShopScreenRoosters;

// Opens and closes the shop tab.
class ShopScreenController final : public Object {
 public:
  Task<> ShowCoroutine(Ref<logic::LegacyShopItem> shopItemToFocusOn);  // null: shows the top of the shop
  void Shutdown();
  bool Active() const { return active; }
  void OnInjected() override;
  RectTransform* CurrencyCollectTransform() const;  // null unless the shop is open

 private:
  void ShowBars(bool shown);  // the currency and profile bars; they are hidden while the shop is open

  Inject<CurrencyCollector> currencyCollector;
  Inject<EventBus> eventBus;
  Inject<ScreenManager> screenManager;
  Inject<ShopScreenRoosters> shopScreenRoosters;
  Ref<ShopScreen> screen;
  bool active = false;
};

}  // namespace lumaro
