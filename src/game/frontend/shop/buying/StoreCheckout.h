#pragma once
#include "game/frontend/shop/buying/PurchaseResultV2.h"
#include "game/services/payments/IPurchaseInventory.h"
#include "logic/RuleRecords.h"
#include "model/config/shop.h"
#include "model/vantor.model.h"
#include "model/vantor.model/purchases.fwd.h"

namespace lumaro::logic {
class FeatureFlags;
class PurchasingSystemV2;
class UserPurchasingV2;
class VexorLegacyClient;
}  // namespace lumaro::logic

namespace lumaro::payments {
class PaymentSystem;
}

namespace lumaro {

class AppPauseResumeRestartDetection;
class BuyingStatusChecker;
class DeveloperSettings;
class LoadingScreenController;
class PendingPurchases;
class PurchaseClaims;
class VantorGamePayments;

// Runs a purchase in the platform's store while a loading screen is shown. The offer stays reserved for the player
// during the payment. The rewards are given as soon as the store and the server have confirmed it.
class StoreCheckout final : public Object, public IDiDestroyedHandler {
 public:
  // `whileCovered` receives the result before the loading screen closes, if one was shown.
  Task<PurchaseResultV2> BuyOffer(Ptr<vantor::model::IAPPurchaseData> offer, IAPPurchaseTrafficSource source,
                                  Callback<PurchaseResultV2> whileCovered);
  Task<PurchaseResultV2> BuyShopItem(Ptr<config::ShopItemTemplate> item, IAPTrafficSource source,
                                     vantor::model::RewardSource rewardSource);
  // The result of a purchase that a check refuses before anything is shown.
  static PurchaseResultV2 Refused(PurchaseResultState state);
  void OnDiDestroyed() override;

 private:
  struct Payment {
    std::optional<payments::PurchasedProduct> paid;
    PurchaseResultV2 otherwise;
    bool mayStillCome = false;  // the payment is still pending in the store
  };
  std::optional<PurchaseResultState> WhyNot(const std::string& productId, bool isBeingPaidFor);
  Task<Payment> Pay(std::string productId, std::string trafficSource);
  Task<> PauseForDevelopers(std::string productId);
  using Give = Func<PurchaseResultV2, payments::PurchasedProduct>;
  // `Goods` is an offer, or an item of the shop's table.
  template <class Goods>
  Task<PurchaseResultV2> Buy(Ptr<Goods> goods, std::string productId, std::string trafficSource, Give give,
                             Callback<PurchaseResultV2> whileCovered);
  PurchaseResultV2 GiveOffer(const payments::PurchasedProduct& paid);

  Inject<EventBus> eventBus;
  Inject<AppPauseResumeRestartDetection> appPauseResumeRestartDetection;
  Inject<BuyingStatusChecker> buyingStatusChecker;
  Inject<DeveloperSettings> developerSettings;
  Inject<LoadingScreenController> loadingScreenController;
  Inject<PendingPurchases> pendingPurchases;
  Inject<PurchaseClaims> claims;
  Inject<VantorGamePayments> gamePayments;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::PurchasingSystemV2> purchasing;
  Inject<logic::UserPurchasingV2> userPurchasing;
  Inject<logic::VexorLegacyClient> client;
  Inject<payments::PaymentSystem> paymentSystem;
};

}  // namespace lumaro
