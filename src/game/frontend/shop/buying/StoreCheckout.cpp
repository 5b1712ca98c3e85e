#include "game/frontend/shop/buying/StoreCheckout.h"

#include "core/objects/ErrorIncident.h"
#include "core/tasks/ResponseHandler.h"
#include "game/app/lifecycle/AppPauseResumeRestartDetection.h"
#include "game/config/DeveloperSettings.h"
#include "game/frontend/shop/buying/BuyingStatusChecker.h"
#include "game/services/payments/PaymentSystem.h"
#include "game/services/payments/session/PendingPurchases.h"
#include "game/services/payments/session/PurchaseClaims.h"
#include "game/services/payments/session/VantorGamePayments.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/loading/LoadingScreenProvider.h"
#include "logic/features/FeatureFlags.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/shop/ShopItem.h"
#include "logic/shop/purchases/PurchasingSystemV2.h"
#include "logic/shop/purchases/commands/PurchaseCommands.h"

namespace lumaro {

using enum PurchaseResultState;

static constexpr const char* kChannel = "ShopV2";
static constexpr const char* kCheckoutLock = "StoreCheckout";
static constexpr float kDevelopersPauseSeconds = 15;

PurchaseResultV2 StoreCheckout::Refused(PurchaseResultState state) {
  Logger::InfoCh(kChannel, "Finishing purchase without transition, result:", EnumName(state));
  return {state};
}

std::optional<PurchaseResultState> StoreCheckout::WhyNot(const std::string& productId, bool isBeingPaidFor) {
  if (!buyingStatusChecker->IsShopIAPsEnabled()) return Fail_ShopSystemsDisabled;
  if (!buyingStatusChecker->IsPaymentsSystemReady()) return Fail_IAPSystemsNotReady;
  const IAPProduct* product = gamePayments->FindIAPPurchaseData(productId);
  if (!product || !product->SkuDetails) return Fail_IAPDataNotReadyYet;
  if (paymentSystem->IsPurchasePending() && !featureFlags->DeferredPaymentCanBuyOtherIAPs())
    return Fail_DeferredPaymentBlockingAllPurchases;
  if (isBeingPaidFor && featureFlags->PendingIAPRepurchaseAttemptShowsPopup()) return Fail_AlreadyPurchasingThisItem;
  return {};
}

Task<PurchaseResultV2> StoreCheckout::BuyOffer(
    Ptr<vantor::model::IAPPurchaseData> offer, IAPPurchaseTrafficSource source,
    Callback<PurchaseResultV2> whileCovered) {
  const bool isBeingPaidFor = userPurchasing->IsTrackingPurchase(offer->id);
  if (auto refusal = WhyNot(offer->id, isBeingPaidFor)) co_return Refused(*refusal);
  if (!isBeingPaidFor && !purchasing->WhyNot({offer, {}}).empty()) co_return Refused(Fail_NoLongerForSale);
  co_return co_await Buy(
      offer, offer->id, std::string(EnumName(source)), {this, &StoreCheckout::GiveOffer}, whileCovered);
}

Task<PurchaseResultV2> StoreCheckout::BuyShopItem(
    Ptr<config::ShopItemTemplate> item, IAPTrafficSource source, logic::RewardSource rewardSource) {
  const std::string productId = logic::Purchasables::GetIAPGameProductId(item->PurchasableTemplate());
  const bool mayStillCome = paymentSystem->IsPurchasePending() || paymentSystem->HasUnfinishedPurchase();
  if (auto refusal = WhyNot(productId, mayStillCome && pendingPurchases->HasDataForShopItem(*item)))
    co_return Refused(*refusal);
  const auto give = [this, item, rewardSource](const payments::PurchasedProduct& paid) {
    const Ref<logic::Transaction> given = claims->GiveShopItem(paid, *item, rewardSource);
    return PurchaseResultV2{given ? Complete : Fail_CompleteAuditError, given};
  };
  co_return co_await Buy(item, productId, std::string(EnumName(source)), {this, give}, /*whileCovered=*/{});
}

template <class Goods>
Task<PurchaseResultV2> StoreCheckout::Buy(Ptr<Goods> goods, std::string productId, std::string trafficSource, Give give,
                                          Callback<PurchaseResultV2> whileCovered) {
  pendingPurchases->AboutToPurchase(*goods);
  const Payment payment = co_await Pay(productId, trafficSource);
  const PurchaseResultV2 result = payment.paid ? give(*payment.paid) : payment.otherwise;
  if (!payment.paid && !payment.mayStillCome) pendingPurchases->Cancel(*goods);
  if (payment.otherwise.State == Fail_Cancelled) co_await PauseForDevelopers(productId);
  if (whileCovered) whileCovered(result);
  co_await loadingScreenController->HideCoroutine();
  co_return result;
}

PurchaseResultV2 StoreCheckout::GiveOffer(const payments::PurchasedProduct& paid) {
  const std::optional<logic::CompleteIAPPurchaseEvent> completed = claims->GiveOffer(paid);
  if (!completed) {
    Logger::InfoCh(kChannel, "Error in complete audit V2, didn't have a result. id:", paid.Product->GameProductId());
    return {Fail_CompleteAuditError};
  }
  if (completed->IsSuccessful()) return {Complete, completed->Transaction};
  Logger::InfoCh(kChannel, "Complete audit V2 returned a failure status:", EnumName(completed->Status),
                 ", id:", paid.Product->GameProductId());
  return {Fail_CompleteAuditReturnedFailStatus};
}

Task<StoreCheckout::Payment> StoreCheckout::Pay(std::string productId, std::string trafficSource) {
  InteractionLock lock(*eventBus, kCheckoutLock);
  co_await loadingScreenController->ShowCoroutine(LoadingScreenType::Default);
  lock.End();
  appPauseResumeRestartDetection->SetIAPPurchaseActive(true);
  Logger::InfoCh(kChannel, "Starting paymentSystem.Purchase V2. id:", productId);
  auto response = New<Response<payments::PurchaseResult>>();
  co_await paymentSystem->Purchase(gamePayments->FindIAPPurchaseData(productId), trafficSource, response);
  Logger::InfoCh(kChannel, "paymentSystem.Purchase complete V2. id:", productId);
  const bool isCancelled = response->Result().IsCancelled;
  // After a cancelled purchase, the caller pauses when the profile no longer tracks it. A pause of the app is then one
  // like any other.
  if (!isCancelled) co_await PauseForDevelopers(productId);
  co_await client->Answered();
  appPauseResumeRestartDetection->SetIAPPurchaseActive(false);
  pendingPurchases->StoreHasAnswered();

  if (const Ref<IErrorIncident>& error = response->Error()) {
    if (error->ErrorCode() == int(payments::PaymentResponseCode::PaymentsBusy))
      co_return Payment{{}, {Fail_CompletedElsewhere}, /*mayStillCome=*/true};
    Logger::InfoCh(
        kChannel, "Error with purchase. V2. DebugMessage:", error->DebugMessage(),
        ", friendly message:", error->FriendlyMessage(), ", error code:", error->ErrorCode(), ", id:", productId);
    co_return Payment{{}, {.State = Fail_PurchaseError, .Error = error}, paymentSystem->HasUnfinishedPurchase()};
  }
  if (!response->Finished()) {
    Logger::InfoCh(kChannel, "Purchase Result was null - aborting. V2. id:", productId);
    co_return Payment{{}, {Fail_Interrupted}, /*mayStillCome=*/true};
  }
  const payments::PurchaseResult& result = response->Result();
  if (result.IsPending) {
    Logger::InfoCh(kChannel, "Purchase is pending. V2. id:", productId);
    co_return Payment{{}, {Pending}, /*mayStillCome=*/true};
  }
  if (isCancelled) {
    Logger::InfoCh(kChannel, "Purchase was cancelled. Not doing anything else. V2. id:", productId);
    co_return Payment{{}, {Fail_Cancelled}};
  }
  if (claims->WasGiven(*result.PurchaseProduct)) co_return Payment{{}, {Fail_CompletedElsewhere}};
  co_return Payment{result.PurchaseProduct, {}};
}

// For manual tests: interrupts the purchase at critical moments.
Task<> StoreCheckout::PauseForDevelopers(std::string productId) {
  if (developerSettings->DebugSettings_IAPLongPauseAfterPurchase.Value()) {
    Logger::InfoCh(
        kChannel, "DebugSettings_IAPLongPauseAfterPurchase is set - so emulating and long app pause & resume. V2. id:",
        productId);
    appPauseResumeRestartDetection->DebugDispatchRestarting();
  }
  if (developerSettings->DebugSettings_IAPPauseAfterPayment.Value()) co_await Wait(kDevelopersPauseSeconds);
}

void StoreCheckout::OnDiDestroyed() {
  if (appPauseResumeRestartDetection) appPauseResumeRestartDetection->SetIAPPurchaseActive(false);
}

}  // namespace lumaro
