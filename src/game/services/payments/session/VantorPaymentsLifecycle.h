#pragma once
#include "game/services/payments/PaymentSystem.h"
#include "logic/RuleRecords.h"
#include "model/vantor.model/purchases.fwd.h"

namespace lumaro::logic {
class FeatureFlags;
class PurchasingSystemV2;
class VexorLegacyClient;
}  // namespace lumaro::logic

namespace lumaro {

namespace net {
class RpcServices;
}

class CommsBootstrap;
class PendingPurchases;
class PurchaseClaims;
struct ContinueWithSession_Event;
struct RestoredIAPQueue;
struct SessionFinished_Event;

// The prices are known now.
struct PaymentSystemStateEvent {
  bool Ready = false;
};
struct IAPSystemInitialisedEvent {};  // unfinished purchases were given too
// The player has received products of the configuration that were paid for earlier.
struct IAPProductsClaimedEvent {
  std::vector<Ptr<vantor::model::IAPPurchaseData>> ProductsClaimed;
};

// Runs the payment system during a session. Purchases that complete while the player is not buying are given at once
// and added to the RestoredIAPQueue.
class VantorPaymentsLifecycle final : public Object {
 public:
  // Started by the player; returns false if nothing was missing; throws PaymentFailure.
  Task<bool> RestorePurchases();
  // Asks the store for its prices again if it could not be reached before. Call it when the player wants to buy.
  void TryAgain();
  void OnInjected() override;

 private:
  std::string DescribeOpenPurchase() const;
  Task<> InitializePayments();
  Task<> RefreshPendingPurchases();
  bool ClaimProducts(const payments::PurchasedProducts& products);  // returns false if the player had them all
  void HandleError(const Ref<IErrorIncident>& error);
  void OnPurchaseDropped(Ref<payments::StorePurchase> purchase);

  Inject<ICoroutineRunner> sessionCoroutine;
  Inject<CommsBootstrap> comms;
  Inject<net::RpcServices> server;
  Inject<payments::PaymentSystem> paymentSystem;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::PurchasingSystemV2> purchasingSystemV2;
  Inject<logic::VexorLegacyClient> client;
  Inject<PendingPurchases> pendingPurchases;
  Inject<PurchaseClaims> claims;
  Inject<RestoredIAPQueue> restoredIAPQueue;
  Inject<Signal<ContinueWithSession_Event>> sessionStartedSignal;
  Inject<Signal<SessionFinished_Event>> sessionDestroyedSignal;
  Inject<Signal<PaymentSystemStateEvent>> paymentSystemStateEvent;
  Inject<Signal<IAPSystemInitialisedEvent>> iapSystemInitialisedSignal;
  Inject<Signal<IAPProductsClaimedEvent>> iapProductsClaimedSignal;
  TaskHandle initialising;
};

}  // namespace lumaro
