#pragma once
#include "game/services/payments/PaymentSystem.h"
#include "logic/RuleRecords.h"

namespace lumaro::logic {
class FeatureFlags;
class PurchasingSystemV2;
}  // namespace lumaro::logic

namespace lumaro {

class PendingPurchases;
class PurchaseClaims;
struct ContinueWithSession_Event;
struct RestoredIAPQueue;
struct SessionFinished_Event;

// prices are known now
struct PaymentSystemStateEvent {
  bool Ready = false;
};
struct IAPSystemInitialisedEvent {};  // and what was left unfinished has been given

// Payments from a session's start to its end. Whatever was paid for outside a purchase that the player is watching, it
// gives at once and puts into the RestoredIAPQueue.
class VantorPaymentsLifecycle final : public Object {
 public:
  Task<bool> RestorePurchases();  // the player asks for it. False: there was nothing. Throws PaymentFailure
  void OnInjected() override;

 private:
  Task<> InitializePayments();
  Task<> RefreshPendingPurchases();
  void ClaimProducts(const payments::PurchasedProducts& products);
  void HandleError(const Ref<IErrorIncident>& error);
  void OnPurchaseDropped(Ref<payments::StorePurchase> purchase);

  Inject<ICoroutineRunner> sessionCoroutine;
  Inject<payments::PaymentSystem> paymentSystem;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::PurchasingSystemV2> purchasingSystemV2;
  Inject<PendingPurchases> pendingPurchases;
  Inject<PurchaseClaims> claims;
  Inject<RestoredIAPQueue> restoredIAPQueue;
  Inject<Signal<ContinueWithSession_Event>> sessionStartedSignal;
  Inject<Signal<SessionFinished_Event>> sessionDestroyedSignal;
  Inject<Signal<PaymentSystemStateEvent>> paymentSystemStateEvent;
  Inject<Signal<IAPSystemInitialisedEvent>> iapSystemInitialisedSignal;
};

}  // namespace lumaro
