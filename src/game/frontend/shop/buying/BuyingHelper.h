#pragma once
#include "engine/EngineClasses.h"
#include "game/frontend/shop/buying/PurchaseResultV2.h"
#include "logic/RuleRecords.h"
#include "logic/shop/ShopItem.h"
#include "model/config.fwd.h"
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
class BuyingStatusChecker;
class FlyingCurrencies;
class ScreenManager;
class ShopClientCache;
class StoreCheckout;
class TransactionStepRewarderHelper;
struct FtueTriggerEvent;

struct BuyShopItemStartEvent {};

// Whoever sells something asks here, in the menus and in a song:
//   if (co_await buying->CanAffordOrShowDialog(price, source) == BuyingHelper::PurchaseResult::Success) Skip();
//   const PurchaseResultV2 result = co_await buying->MakePurchase(offer->PurchaseDataWrapper(),
//   IAPTrafficSource::Season);
// It shows neither goods nor failures: ShopItemPurchaseHandlerV2 does that with the result.
class BuyingHelper final : public Object {
 public:
  // after the last the player has to press again
  enum class PurchaseResult { Success, Cancelled, BoughtAndNowAffordable };

  // A player who lacks gems is offered some; one who lacks anything else is told so.
  Task<PurchaseResult> CanAffordOrShowDialog(
      Ptr<logic::model::CurrencyAmountTO> money, IAPTrafficSource source, Callback<> onContinueAfterPurchase = {});
  bool AreGemsForSale() const;
  bool CanBuyMoreGemsFromBundlesPopup() const;
  Task<> ShowBuyGemsDialog(IAPTrafficSource source, int gemAmountRequired,
                           Callback<> onContinueAfterPurchase = {});  // until it has closed

  // An offer, and an item of the shop's table: each with the game's money or in the store, as its price says.
  // `whileCovered` hears the result of a store purchase before the loading screen leaves.
  Task<PurchaseResultV2> MakePurchase(logic::ShopPurchaseDataWrapper offer, IAPTrafficSource source,
                                      Callback<PurchaseResultV2> whileCovered = {});
  Task<PurchaseResultV2> BuyShopItem(Ref<logic::LegacyShopItem> shopItem, IAPTrafficSource source,
                                     logic::model::RewardSource rewardSource);
  bool CanPurchaseItem(const logic::LegacyShopItem& shopItem) const;

  // Gems that were bought and that nobody has shown fly to a counter, and count as seen.
  Task<> AnimateAndConsumeCurrencyTransactions(
      Ref<RectTransform> from, Ref<RectTransform> to, Callback<int> showAmount);
  bool HasAnyPendingShopItemRewards() const;

 private:
  void ShowSimpleNotEnoughGemsPopup(const logic::model::CurrencyAmountTO& money);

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
