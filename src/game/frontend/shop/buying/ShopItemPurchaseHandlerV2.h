#pragma once

namespace lumaro::logic {
class Transaction;
}

namespace lumaro {

class BaseShopItemElement;
class CurrencyCollector;
class GenericRewardProcess;
class MainMenuController;
class PlaySongScreenController;
class ShopItemPurchaseMessagePopupsV2;
class TransactionStepRewarderHelper;
struct PurchaseResultV2;

struct ShopContentsRequiresRefreshEvent {};
// Dialogs about this item close: it is bought, or it waits for the store.
struct ShopItemPurchasedEvent {
  std::string UniqueShopId;
  bool PurchaseSuccess = false;
};

// Shows what came of buying an offer in the menus: the money leaves, the item's dialogs close, the goods are presented;
// or a popup says why not. New songs are presented at home, where they can be played.
class ShopItemPurchaseHandlerV2 final : public Object {
 public:
  void HandlePurchaseResult(const Ref<BaseShopItemElement>& element, const PurchaseResultV2& result);
  // Then the way home is taken behind the loading screen.
  static bool HandlePurchaseResultBeforeTransitionComplete(const PurchaseResultV2& result);

 private:
  Task<> HandleSuccessfulPurchaseCoroutine(Ref<BaseShopItemElement> element, Ref<logic::Transaction> transaction);

  Inject<EventBus> eventBus;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<CurrencyCollector> currencyCollector;
  Inject<GenericRewardProcess> genericRewardProcess;
  Inject<MainMenuController> mainMenuController;
  Inject<PlaySongScreenController> playSongScreenController;
  Inject<ShopItemPurchaseMessagePopupsV2> messagePopupsV2;
  Inject<TransactionStepRewarderHelper> transactionStepRewarderHelper;
  Inject<Signal<ShopContentsRequiresRefreshEvent>> contentsRequiresRefresh;
  Inject<Signal<ShopItemPurchasedEvent>> itemPurchased;
};

}  // namespace lumaro
