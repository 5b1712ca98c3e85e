#pragma once
#include "game/frontend/shop/buying/PurchaseResultV2.h"
#include "game/services/payments/IPurchaseInventory.h"
#include "logic/RuleRecords.h"
#include "model/config.fwd.h"
#include "model/config/shop.h"
#include "model/vantor.model.h"

namespace lumaro::logic {
class FeatureFlags;
class PurchasingSystemV2;
class UserPurchasingV2;
}  // namespace lumaro::logic

namespace lumaro::payments {
class PaymentSystem;
}

namespace lumaro {

class AppPauseResumeRestartDetection;
class BuyingStatusChecker;
class DeviceSettings;
class LoadingScreenController;
class PendingPurchases;
class PurchaseClaims;
class VantorGamePayments;

// Takes the player to the app store and back, behind the loading screen. What is being paid for is held back for the
// player meanwhile, and given the moment the store and the server have agreed.
class StoreCheckout final : public Object, public IDiDestroyedHandler {
 public:
  // `whileCovered` hears the result before the loading screen leaves, if one was shown.
  Task<PurchaseResultV2> BuyOffer(Ptr<logic::model::IAPPurchaseData> offer, IAPPurchaseTrafficSource source,
                                  Callback<PurchaseResultV2> whileCovered);
  Task<PurchaseResultV2> BuyShopItem(Ptr<config::ShopItemTemplate> item, IAPTrafficSource source,
                                     logic::model::RewardSource rewardSource);
  void OnDiDestroyed() override;

 private:
  struct Payment {
    std::optional<payments::PurchasedProduct> paid;
    PurchaseResultV2 otherwise;
    bool mayStillCome = false;  // the store holds it
  };
  std::optional<PurchaseResultState> WhyNot(const std::string& productId, bool isBeingPaidFor);
  Task<Payment> Pay(std::string productId, std::string trafficSource);
  Task<> PauseForDevelopers();
  PurchaseResultV2 GiveOffer(const payments::PurchasedProduct& paid);

  Inject<EventBus> eventBus;
  Inject<AppPauseResumeRestartDetection> appPauseResumeRestartDetection;
  Inject<BuyingStatusChecker> buyingStatusChecker;
  Inject<DeviceSettings> deviceSettings;
  Inject<LoadingScreenController> loadingScreenController;
  Inject<PendingPurchases> pendingPurchases;
  Inject<PurchaseClaims> claims;
  Inject<VantorGamePayments> gamePayments;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::PurchasingSystemV2> purchasing;
  Inject<logic::UserPurchasingV2> userPurchasing;
  Inject<payments::PaymentSystem> paymentSystem;
};

}  // namespace lumaro
