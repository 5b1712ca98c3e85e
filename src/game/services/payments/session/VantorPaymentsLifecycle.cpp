#include "game/services/payments/session/VantorPaymentsLifecycle.h"

#include "core/logging/Log.h"
#include "game/app/lifecycle/SceneContextEvents.h"
#include "game/app/lifecycle/SceneEvents.h"
#include "game/services/comms/CommsBootstrap.h"
#include "game/services/payments/session/PendingPurchases.h"
#include "game/services/payments/session/PurchaseClaims.h"
#include "game/services/payments/session/RestoredIAPQueue.h"
#include "game/services/payments/session/VantorGamePayments.h"
#include "game/text/Lang.h"
#include "logic/features/FeatureFlags.h"
#include "logic/platform/VexorLegacyClient.h"
#include "net/hub/RpcServices.h"
#include "net/transport/QVNetwork.h"

namespace lumaro {

using payments::PurchasedProducts;

static constexpr const char* kLifecycleChannel = "Game";
static constexpr ErrorCode kPaymentSystemError{8406, "PaymentSystemError"};

void VantorPaymentsLifecycle::OnInjected() {
  sessionStartedSignal->Add({this, [this](ContinueWithSession_Event) { TryAgain(); }});
  sessionDestroyedSignal->Add({this, [this](SessionFinished_Event) { paymentSystem->Dispose(); }});
  comms->AddToDisconnectedMessage = {this, &VantorPaymentsLifecycle::DescribeOpenPurchase};
  // A purchase may have been interrupted after the payment.
  server->Network().Listener.OnNetworkAnswersAgain.Add(
      {this, [this] {
         if (paymentSystem->IsReady()) sessionCoroutine->StartCoroutine(RefreshPendingPurchases());
       }});
}

// The store may have taken the money already, and asks for the goods again at the next start.
std::string VantorPaymentsLifecycle::DescribeOpenPurchase() const {
  const bool isOpen = paymentSystem->IsPurchasing() || paymentSystem->HasUnfinishedPurchase();
  return isOpen ? Lang::Tran("purchase-arrives-later") : "";
}

void VantorPaymentsLifecycle::TryAgain() {
  if (!paymentSystem->IsReady() && initialising.Done())
    initialising = sessionCoroutine->StartCoroutine(InitializePayments());
}

Task<> VantorPaymentsLifecycle::InitializePayments() {
  if (!featureFlags->PaymentsSystemEnabled()) {
    pendingPurchases->ClearAnyPending();
    co_return Logger::InfoCh(kLifecycleChannel, "PaymentSystem Disabled.");
  }
  if (paymentSystem->IsReady()) co_return Logger::WarnCh(kLifecycleChannel, "PaymentSystem Already Initialised.");
  paymentSystem->OnPurchaseDropped.AddUnique(this, &VantorPaymentsLifecycle::OnPurchaseDropped);
  auto response = New<Response<>>();
  co_await paymentSystem->Initialise(response);
  if (const Ref<IErrorIncident>& error = response->Error())
    Logger::WarnCh(kLifecycleChannel, "PaymentSystem Failed to Initialize. Payments Unavailable.", error->ErrorCode(),
                   error->FriendlyMessage(), error->DebugMessage());
  if (!paymentSystem->IsReady()) co_return;

  paymentSystemStateEvent->Dispatch({.Ready = true});
  co_await RefreshPendingPurchases();
  paymentSystem->OnAsyncPurchaseUpdate.Add(
      {this, [this] { sessionCoroutine->StartCoroutine(RefreshPendingPurchases()); }});
  purchasingSystemV2->IAPSystemInitialised();
  iapSystemInitialisedSignal->Dispatch({});
}

Task<> VantorPaymentsLifecycle::RefreshPendingPurchases() {
  // The running query may have started before the change.
  while (paymentSystem->IsQueryingPurchases()) co_await NextFrame();
  auto response = New<Response<payments::RecoveredPurchases>>();
  co_await paymentSystem->QueryPurchases(response);
  co_await client->Answered();
  if (!response->Finished()) co_return;
  if (response->Error()) co_return HandleError(response->Error());
  if (const std::size_t count = response->Result().Products.size()) {
    Logger::InfoCh(
        kLifecycleChannel, "During RefreshPendingPurchases there were items that were recovered (", count, ")");
    Logger::InfoCh(kLifecycleChannel, "RecoverUnclaimedPurchases Claiming", count);
  }
  ClaimProducts(response->Result().Products);
  if (response->Result().Error) co_return HandleError(response->Result().Error);
  if (paymentSystem->IsPurchasePending() || paymentSystem->HasUnfinishedPurchase() ||
      pendingPurchases->IsPlayerPaying())
    co_return;
  pendingPurchases->ClearAnyPending();
  if (featureFlags->ClearGamePurchasesIfNothingPending()) pendingPurchases->CancelAllOffers();
}

Task<bool> VantorPaymentsLifecycle::RestorePurchases() {
  auto response = New<Response<payments::RecoveredPurchases>>();
  co_await paymentSystem->RestorePurchases(response);
  co_await client->Answered();
  if (response->Error()) throw payments::PaymentFailure(response->Error());
  if (!response->Finished()) co_return false;
  const payments::RecoveredPurchases& recovered = response->Result();
  Logger::InfoCh(kLifecycleChannel, "StartRestorePurchasesManually count:", recovered.Products.size());
  if (!recovered.Products.empty()) Logger::InfoCh(kLifecycleChannel, "Automatically trying to claim products");
  const bool isAnyNew = ClaimProducts(recovered.Products);
  if (recovered.Error) throw payments::PaymentFailure(recovered.Error);
  if (isAnyNew) co_return true;
  if (restoredIAPQueue->HasNews()) {  // it has arrived, but nobody has told the player yet
    restoredIAPQueue->Changed.Dispatch();
    co_return true;
  }
  Logger::InfoCh(kLifecycleChannel, "No purchases to restore.");
  co_return false;
}

bool VantorPaymentsLifecycle::ClaimProducts(const PurchasedProducts& products) {
  if (products.empty()) return false;
  Logger::InfoCh(kLifecycleChannel, "Claiming", products.size());
  bool isAnyNew = false;
  IAPProductsClaimedEvent claimed;
  for (const payments::PurchasedProduct& paid : products) {
    const Ptr<IAPPurchaseData>& data = Cast<IAPProduct>(paid.Product)->Data;
    if (claims->WasGiven(paid)) {
      paymentSystem->MarkGiven(paid);  // the game had ended before this call
    } else if (!data->data) {
      if (!claims->GiveProduct(paid)) continue;
      Logger::InfoCh(kLifecycleChannel, "Restored a payment successfully:", data->id);
      claimed.ProductsClaimed.push_back(data);
      restoredIAPQueue->ProductsClaimed.push_back(data);
      isAnyNew = true;
    } else if (auto completed = claims->GiveOffer(paid)) {
      Logger::InfoCh("ShopV2", "Restored a payment successfully from V2:", data->id);
      restoredIAPQueue->QueuedRestoredIAPs.push_back(*completed);
      isAnyNew = true;
    }
  }
  Logger::InfoCh(kLifecycleChannel, "Recovered", products.size(), "Purchases");
  if (!claimed.ProductsClaimed.empty()) iapProductsClaimedSignal->Dispatch(claimed);
  if (isAnyNew) restoredIAPQueue->Changed.Dispatch();
  return isAnyNew;
}

// Shows only the error that the player can solve: this version of the game does not know the product.
void VantorPaymentsLifecycle::HandleError(const Ref<IErrorIncident>& error) {
  if (!featureFlags->HandlePaymentSystemErrors()) return;
  Log::From("PurchasingV2")
      .Error(kPaymentSystemError, "Payment System ErrorCode:", std::to_string(error->ErrorCode()), "-",
             error->DebugMessage());
  if (error->ErrorCode() != int(payments::PaymentResponseCode::ProductNotFoundInInventory)) return;
  restoredIAPQueue->QueuedIAPErrors.push_back(error);
  restoredIAPQueue->Changed.Dispatch();
}

void VantorPaymentsLifecycle::OnPurchaseDropped(Ref<payments::StorePurchase>) {
  Logger::InfoCh(kLifecycleChannel, "VantorPaymentsLifecycle - received 'OnPurchaseDropped' callback");
  restoredIAPQueue->PurchaseDropped = true;
}

}  // namespace lumaro
