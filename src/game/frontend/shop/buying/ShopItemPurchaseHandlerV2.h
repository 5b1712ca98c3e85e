#pragma once

namespace lumaro::logic {
class Transaction;
}

namespace lumaro {

class BaseShopItemElement;
class CurrencyCollector;
class GenericRewardProcess;
class MainMenuController;
class ShopItemPurchaseMessagePopupsV2;
class TransactionStepRewarderHelper;
struct PurchaseResultV2;

struct ShopContentsRequiresRefreshEvent {};
// Fired when an item has been bought, or when its payment is pending. Dialogs for the item then close.
struct ShopItemPurchasedEvent {
  std::string UniqueShopId;
  bool PurchaseSuccess = false;
};

// Presents the result of buying an offer in the menus. After a success, the price leaves the currency bar, the item's
// dialogs close, and the rewards are presented. Otherwise a popup explains the problem. New songs are presented on the
// home screen.
class ShopItemPurchaseHandlerV2 final : public Object {
 public:
  TaskHandle HandlePurchaseResult(const Ref<BaseShopItemElement>& element, const PurchaseResultV2& result);
  // Returns true if the result must be handled before the loading screen closes. Then the home screen opens behind it.
  static bool HandlePurchaseResultBeforeTransitionComplete(const PurchaseResultV2& result);

 private:
  Task<> HandleSuccessfulPurchaseCoroutine(Ref<BaseShopItemElement> element, Ref<logic::Transaction> transaction);

  Inject<EventBus> eventBus;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<CurrencyCollector> currencyCollector;
  Inject<GenericRewardProcess> genericRewardProcess;
  Inject<MainMenuController> mainMenuController;
  Inject<ShopItemPurchaseMessagePopupsV2> messagePopupsV2;
  Inject<TransactionStepRewarderHelper> transactionStepRewarderHelper;
  Inject<Signal<ShopContentsRequiresRefreshEvent>> contentsRequiresRefresh;
  Inject<Signal<ShopItemPurchasedEvent>> itemPurchased;
};

}  // namespace lumaro
