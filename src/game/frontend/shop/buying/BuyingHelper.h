#pragma once
#include "engine/EngineClasses.h"
#include "game/frontend/shop/buying/PurchaseResultV2.h"
#include "logic/RuleRecords.h"
#include "logic/shop/ShopItem.h"
#include "model/config/game.fwd.h"
#include "model/vantor.model.h"

namespace lumaro::logic {
class FeatureFlags;
class IVexorTime;
class PurchasingSystemV2;
class Requirements;
class ShopSystem;
class UserCurrencies;
class UserTransactions;
class VexorLegacyClient;
}  // namespace lumaro::logic

namespace lumaro {

class InteractionLocker;
class AppStateMonitor;
class BuyGemsDialog;
class BuyingStatusChecker;
class FlyingCurrencies;
class ScreenManager;
class ShopClientCache;
class StoreCheckout;
class TransactionStepRewarderHelper;
class VantorGamePayments;
struct FtueTriggerEvent;

struct BuyShopItemStartEvent {};  // fired when the player begins to buy an item of the shop's table

// Sells items, in the menus and during a song:
//   if (co_await buying->CanAffordOrShowDialog(price, source) == BuyingHelper::PurchaseResult::Success) Skip();
//   const PurchaseResultV2 result =
//       co_await buying->MakePurchase(offer->PurchaseDataWrapper(), IAPTrafficSource::Season);
// It does not present rewards or errors. Pass the result to ShopItemPurchaseHandlerV2 for that.
class BuyingHelper final : public Object {
 public:
  // After BoughtAndNowAffordable, the player must tap the button again.
  enum class PurchaseResult { Success, Cancelled, BoughtAndNowAffordable };

  // A player with too few gems can buy more. For other currencies, the player is only told that there is too little.
  Task<PurchaseResult> CanAffordOrShowDialog(
      Ptr<vantor::model::CurrencyAmountTO> money, IAPTrafficSource source, Callback<> onContinueAfterPurchase = {});
  bool AreGemsForSale() const;
  bool CanBuyMoreGemsFromBundlesPopup() const;
  // Ends when the dialog has closed.
  Task<> ShowBuyGemsDialog(IAPTrafficSource source, int gemAmountRequired, Callback<> onContinueAfterPurchase = {});

  // MakePurchase buys an offer, and BuyShopItem an item of the shop's table. Depending on the price, the player pays
  // with in-game currency or in the store. For store purchases, `whileCovered` receives the result before the loading
  // screen closes.
  Task<PurchaseResultV2> MakePurchase(logic::ShopPurchaseDataWrapper offer, IAPTrafficSource source,
                                      Callback<PurchaseResultV2> whileCovered = {});
  Task<PurchaseResultV2> BuyShopItem(Ref<logic::LegacyShopItem> shopItem, IAPTrafficSource source,
                                     vantor::model::RewardSource rewardSource);
  bool CanPurchaseItem(const logic::LegacyShopItem& shopItem) const;
  // Returns the price as text, for a message or a button. Empty if it has none, or until the store has answered.
  std::string GetCostDisplayString(const config::BasePurchasableTemplate* purchasable);

  // Animates a purchased currency that has not been presented yet, and marks it as seen.
  Task<> AnimateAndConsumeCurrencyTransactions(
      Ptr<config::CurrencyDefinition> currencyDefinition, Ref<RectTransform> from, Ref<RectTransform> to,
      Callback<int> showAmount);
  bool HasAnyPendingShopItemRewards() const;

 private:
  Task<Ref<BuyGemsDialog>> GetBuyGemsDialog();
  void ShowSimpleNotEnoughGemsPopup(const vantor::model::CurrencyAmountTO& money);

  Inject<config::GameConfig> gameConfig;
  Inject<AppStateMonitor> appStateMonitor;
  Inject<BuyingStatusChecker> buyingStatusChecker;
  Inject<FlyingCurrencies> flyingCurrencies;
  Inject<EventBus> eventBus;
  Inject<InteractionLocker> interactionLocker;
  Inject<ScreenManager> screenManager;
  Inject<ShopClientCache> shopClientCache;
  Inject<StoreCheckout> checkout;
  Inject<TransactionStepRewarderHelper> transactionStepRewarderHelper;
  Inject<VantorGamePayments> gamePayments;
  Inject<Signal<BuyShopItemStartEvent>> buyItemStartDispatcher;
  Inject<Signal<FtueTriggerEvent>> ftueTriggerDispatcher;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::IVexorTime> vexorTime;
  Inject<logic::PurchasingSystemV2> purchasing;
  Inject<logic::Requirements> requirements;
  Inject<logic::ShopSystem> shopSystem;
  Inject<logic::UserCurrencies> currencies;
  Inject<logic::UserTransactions> userTransactions;
  Inject<logic::VexorLegacyClient> vexorClient;
};

}  // namespace lumaro
