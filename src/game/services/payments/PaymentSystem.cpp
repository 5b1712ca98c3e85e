#include "game/services/payments/PaymentSystem.h"

#include "core/collections/ListQueries.h"
#include "core/text/DatePattern.h"
#include "data/ChecksumCalculator.h"
#include "engine/app/EnginePlayerPrefsStorage.h"
#include "game/services/payments/IAPLog.h"
#include "game/services/payments/WhileRunning.h"

namespace lumaro::payments {

using enum PaymentResponseCode;
using ServerState = payment::platform::PurchaseState;

static constexpr int kDaysInWhichADropIsTold = 14;

// For the log: "PaymentSystemError: 2000 PaymentsOffline. DebugMessage: Payments Offline"
static std::string TextOf(const Ref<IErrorIncident>& error) { return Cast<ErrorIncident>(error)->ToString(); }

template <class... T, class Result>
static Task<> TellOutcome(Task<Result> task, Ref<IResponseHandler<T...>> handler, bool logsWholeError) {
  try {
    if constexpr (std::is_void_v<Result>) {
      co_await task;
      handler->OnSuccess();
    } else {
      handler->OnSuccess(co_await task);
    }
  } catch (const PaymentFailure& failure) {
    if (logsWholeError) IAPLog::Warn(failure.Code(), TextOf(failure.Incident));
    else IAPLog::Warn(*failure.Incident);
    handler->OnError(failure.Incident);
  }
}

static bool AnyIsPending(const StorePurchases& purchases) {
  return Exists(
      purchases, [](const Ref<StorePurchase>& purchase) { return purchase->State == PurchaseState::Pending; });
}

PaymentSystem::PaymentSystem(Parts parts)
    : gamePayments(parts.GamePayments),
      platform(parts.Platform),
      purchaseInventory(parts.PurchaseInventory),
      skuStorage(parts.SkuStorage),
      clock(parts.Clock),
      coroutineRunner(New<TaskRunner>()),
      coroutineHandler(
          New<CoroutineHandler>(IAPLog::LogCh, coroutineRunner.get(), /*logExceptionBeforeHandling=*/false)) {}

template <class... T, class Result>
TaskHandle PaymentSystem::Start(Task<Result> task, Ref<IResponseHandler<T...>> handler, bool logsWholeError) {
  return coroutineHandler->Start(TellOutcome<T...>(std::move(task), handler, logsWholeError), handler);
}

IPaymentsPlatform& PaymentSystem::Platform() const {
  if (platform) return *platform;
  throw PaymentFailure(
      PlatformDoesNotExist, "Payments not ready", "Payments platform does not exist, likely got disposed already.");
}

void PaymentSystem::RequireReady() const {
  if (!isReady) throw PaymentFailure(PaymentsNotReady, "Payments Not Ready", "Can only purchase when system is ready");
}

void PaymentSystem::Dispose() {
  IAPLog::Debug("Disposing");
  coroutineRunner->StopAllCoroutines();
  if (platform) platform->Dispose();
  platform = nullptr;
  isReady = false;
}

// ---- Initialisation

TaskHandle PaymentSystem::Initialise(Ref<IResponseHandler<>> handler) {
  // The failed call may be a second one, while the first still runs.
  auto disable = Callback<Ref<IErrorIncident>>(this, [this](Ref<IErrorIncident>) { isEnabled = isInitialising; });
  return Start(
      InitialiseTask(), DelegateResponseHandler<>::Create({}, disable, handler, handler), /*logsWholeError=*/true);
}

Task<> PaymentSystem::InitialiseTask() {
  if (isInitialising)
    throw PaymentFailure(IntialisationAlreadyInProgress, "Already initialising", "Check if isInitialising first");
  TrueWhileRunning initialising(isInitialising);
  isEnabled = true;
  isReady = isConnected = false;
  Platform().SetAsyncPurchasesUpdatedCallback({this, &PaymentSystem::AsyncPurchasesUpdated});
  InitialiseSkus();
  co_await Platform().Connect();
  isConnected = true;
  skuStorage->Set(co_await Platform().QueryAvailableSkus(gameProductsConfig));
  SetProductSkus(SkuProductBindingLogging::LogMissingBindings);
  IAPLog::Debug("Initialised. QueryAvailableSkus", skuStorage->Skus().size(), "Skus");
  isReady = true;
}

void PaymentSystem::InitialiseSkus() {
  if (gameProductsConfig) return;
  gameProductsConfig = gamePayments->GetGameProducts();
  IAPLog::Debug("initializing With", gameProductsConfig->GameProducts.size(), "Products");
  if (!skuStorage->IsInitialised()) skuStorage->Init();
  SetProductSkus(SkuProductBindingLogging::Silent);
}

static std::optional<SkuDetails> FirstWithId(const std::vector<SkuDetails>& skus, const std::string& storeSkuId) {
  for (const SkuDetails& sku : skus)
    if (sku.StoreSkuId == storeSkuId) return sku;
  return {};
}

void PaymentSystem::SetProductSkus(SkuProductBindingLogging bindingLogging) {
  for (const Ref<IGameProduct>& product : gameProductsConfig->GameProducts) {
    const std::string storeSkuId = Platform().GetStoreSkuId(*product);
    product->SkuDetails = FirstWithId(skuStorage->Skus(), storeSkuId);
    if (!product->SkuDetails && bindingLogging == SkuProductBindingLogging::LogMissingBindings)
      IAPLog::Warn(SkuDetailsNotFound, "Could not find a sku for product. gameProductId:", product->GameProductId(),
                   "sku:", storeSkuId);
  }
  OnSkusUpdated.Dispatch();
}

SkuDetails PaymentSystem::FindSku(const std::string& storeSkuId) const {
  if (!skuStorage->IsInitialised())
    throw PaymentFailure(
        NoStoreSkus, "No Store SKUs", "Payment system not initialised correctly. No SKUs from the store found.");
  std::string known;
  for (const SkuDetails& sku : skuStorage->Skus()) known += (known.empty() ? "" : ",") + sku.StoreSkuId;
  IAPLog::Debug("Store SKU IDs:" + known);
  if (auto sku = FirstWithId(skuStorage->Skus(), storeSkuId)) return *sku;
  throw PaymentFailure(StoreSkuNotFound, "SKU not found", Concat("SKU ", storeSkuId, " was not found on the store"));
}

// ---- One purchase

std::string PaymentSystem::HashClide(const std::string& clide) {
  return ChecksumCalculator::Calc({reinterpret_cast<const std::uint8_t*>(clide.data()), clide.size()});
}

TaskHandle PaymentSystem::Purchase(Ref<IGameProduct> gameProduct, std::string trafficSource,
                                   Ref<IResponseHandler<PurchaseResult>> handler) {
  IAPLog::Debug("Starting purchase of", gameProduct->GameProductId());
  return Start(DoPurchaseTask(gameProduct, std::move(trafficSource)), handler);
}

Task<PurchaseResult> PaymentSystem::DoPurchaseTask(Ref<IGameProduct> gameProduct, std::string trafficSource) {
  if (isPurchasing)
    throw PaymentFailure(PurchaseAlreadyInProgress, "PurchaseTask Running", "Can only purchase one item at a time");
  if (isPurchasePending) IAPLog::Debug("Attempting new Purchase new whilst PurchasePending");
  if (!isReady) co_await InitialiseTask();
  TrueWhileRunning purchasing(isPurchasing);

  const SkuDetails sku = FindSku(Platform().GetStoreSkuId(*gameProduct));
  const std::optional<PurchasedProduct> record = co_await purchaseInventory->StartPurchase(gameProduct, trafficSource);
  // If the game ends during the payment, the next start needs what the device has noted about it.
  co_await EnginePlayerPrefsStorage::UntilSaved();
  Ref<StorePurchase> purchase;
  std::optional<ServerState> unpaid;
  try {
    purchase = co_await Platform().Purchase(sku, HashClide(gamePayments->GetClide()), /*simulateAskToBuy=*/false);
  } catch (const PaymentFailure& failure) {
    if (failure.Code() == PurchasePending || failure.Code() == PaymentDeferred) unpaid = ServerState::Deferred;
    else if (failure.Code() == Android_UserCanceled || failure.Code() == iOS_SKErrorPaymentCancelled)
      unpaid = ServerState::Cancelled;
    else throw;
  }
  if (unpaid) {
    co_await UpdatePurchase(record, *unpaid);
    if (unpaid == ServerState::Cancelled) co_return PurchaseResult::Cancel();
    isPurchasePending = true;
    co_return PurchaseResult::Pending();
  }
  if (!purchase)
    throw PaymentFailure(ProductMissing, "The platform failed to error or give a purchase",
                         "Internal Error. The Payment Platform should have either given us a Purchase, or an error.");
  co_return co_await Consume(purchase);
}

// Only informs the server. The player's result does not depend on it.
Task<> PaymentSystem::UpdatePurchase(std::optional<PurchasedProduct> record, ServerState state) {
  if (!record) co_return;
  try {
    co_await purchaseInventory->UpdatePurchase(*record, state);
  } catch (const PaymentFailure& failure) {
    IAPLog::Warn(StateUpdateFailure, "Failed to update state in purchase inventory ", TextOf(failure.Incident));
  }
}

// The store returns a purchase to every account that is played on the device, although it waits for its buyer.
bool PaymentSystem::IsOfOtherAccount(const StorePurchase& purchase) const {
  return !purchase.ObscuredUserId.empty() && purchase.ObscuredUserId != HashClide(gamePayments->GetClide());
}

// The server comes first and the store last, because the store must keep the receipt until the server has accepted it.
Task<PurchaseResult> PaymentSystem::Consume(Ref<StorePurchase> purchase) {
  const std::string id = purchase->UniquePurchaseId;
  if (consumingIds.contains(id)) throw PaymentFailure(PaymentsBusy, "Payments Busy", "Already consuming " + id);
  const ListedWhileRunning consuming(consumingIds, id);
  if (!IsOfOtherAccount(*purchase)) unfinishedIds.insert(id);
  const std::string receipt = co_await Platform().GetValidationReceipt(purchase);
  if (Platform().IsInvalid(*purchase)) {
    co_await purchaseInventory->RefundPurchase(purchase->UniquePurchaseId, receipt);
    co_await Platform().ConsumePurchase(purchase);
    unfinishedIds.erase(id);
    throw PaymentFailure(
        PurchaseRefunded, "Purchase Refunded", "We could not process the purchase. It has been refunded.");
  }
  // The store may no longer sell this SKU.
  const std::optional<PurchasedProduct> accepted = co_await purchaseInventory->ConsumePurchase(purchase, receipt);
  IAPLog::Debug("Consuming purchase from platform store", purchase->UniquePurchaseId);
  co_await Platform().ConsumePurchase(purchase);
  unfinishedIds.erase(id);
  if (!accepted) {
    TellOfDropped(purchase);
    co_return PurchaseResult::Cancel();
  }
  IAPLog::Info("Purchase Success", accepted->Product->GameProductId());
  co_return PurchaseResult::Ok(*accepted);
}

void PaymentSystem::TellOfDropped(const Ref<StorePurchase>& purchase) {
  const DateTime when = purchase->PurchaseDateTime;
  const bool isRecent = when != DateTime() && clock->Now() - when < TimeSpan::FromHours(24 * kDaysInWhichADropIsTold);
  // The date is in English on every phone, because developers read it.
  IAPLog::Warn(PurchaseDropped, "Purchase Dropped ", purchase->UniquePurchaseId, isRecent ? " Recent @" : " Old @",
               FormatDate(when, "f", {.name = "en-GB"}, DateZone::Utc));
  if (isRecent) OnPurchaseDropped.Dispatch(purchase);
}

TaskHandle PaymentSystem::ClaimDirect(PurchasedProduct purchasedProduct, Ref<IResponseHandler<>> handler) {
  IAPLog::Debug(
      "ClaimDirect purchase of", purchasedProduct.UniquePurchaseId, purchasedProduct.Product->GameProductId());
  return Start(purchaseInventory->Claim(purchasedProduct), handler);
}

// ---- Unfinished purchases

TaskHandle PaymentSystem::QueryPurchases(Ref<IResponseHandler<RecoveredPurchases>> handler) {
  IAPLog::Debug("Starting QueryPurchases()");
  return Start(QueryPurchasesTask(), handler);
}

TaskHandle PaymentSystem::RestorePurchases(Ref<IResponseHandler<RecoveredPurchases>> handler) {
  IAPLog::Debug("Starting RestorePurchases()");
  return Start(RestorePurchasesTask(), handler);
}

Task<RecoveredPurchases> PaymentSystem::QueryPurchasesTask() {
  RequireReady();
  if (isQueryingPurchases) throw PaymentFailure(PaymentsBusy, "Payments Busy", "System is already querying purchases");
  TrueWhileRunning querying(isQueryingPurchases);
  co_return co_await ProcessPurchasesTask();
}

Task<RecoveredPurchases> PaymentSystem::RestorePurchasesTask() {
  RequireReady();
  co_await Platform().StartRestorePurchases();
  co_return co_await ProcessPurchasesTask();
}

static bool IsOnlyMissingReceipts(const Ref<IErrorIncident>& error) {
  const auto* several = As<AggregatedPaymentErrors>(error);
  return several ? several->AreAllErrorsTheSame(ReceiptNotFound) : error->ErrorCode() == int(ReceiptNotFound);
}

Task<RecoveredPurchases> PaymentSystem::ProcessPurchasesTask() {
  RecoveredPurchases recovered = co_await purchaseInventory->GetUnclaimed();
  const StorePurchases purchases = co_await Platform().QueryExistingPurchases();
  isPurchasePending = AnyIsPending(purchases);
  IAPLog::Debug("Done QueryExistingPurchases", purchases.size(), "PurchasesPending", isPurchasePending,
                recovered.Products.size(), "Unclaimed Server Products");

  const RecoveredPurchases outstanding = co_await ConsumeOutstandingPurchasesTask(purchases);
  for (const PurchasedProduct& consumed : outstanding.Products) {
    auto isTheSame = [&](const PurchasedProduct& listed) {
      return listed.UniquePurchaseId == consumed.UniquePurchaseId;
    };
    if (!Exists(recovered.Products, isTheSame)) recovered.Products.push_back(consumed);
  }
  if (outstanding.Error && IsOnlyMissingReceipts(outstanding.Error))
    IAPLog::Warn(ReceiptNotFound, TextOf(outstanding.Error));
  else if (!recovered.Error) recovered.Error = outstanding.Error;
  if (recovered.Error) IAPLog::Warn(*recovered.Error);
  co_return recovered;
}

// If one purchase fails, the others continue.
Task<RecoveredPurchases> PaymentSystem::ConsumeOutstandingPurchasesTask(StorePurchases purchases) {
  PurchasedProducts products;
  std::vector<Ref<IErrorIncident>> errors;
  IAPLog::Debug("Consuming", purchases.size(), "purchases");
  for (const Ref<StorePurchase>& purchase : purchases) {
    if (purchase->State != PurchaseState::Purchased) {
      IAPLog::Debug("Incomplete purchase", purchase->UniquePurchaseId, "-", EnumName(purchase->State));
    } else if (purchase->Type != SkuType::InAppPurchase) {
      IAPLog::Debug("Consuming Unsupported purchase", EnumName(purchase->Type));
    } else if (consumingIds.contains(purchase->UniquePurchaseId)) {
      IAPLog::Debug("Already consuming", purchase->UniquePurchaseId);
    } else {
      try {
        const PurchaseResult result = co_await Consume(purchase);
        if (result.PurchaseProduct) products.push_back(*result.PurchaseProduct);
      } catch (const PaymentFailure& failure) {
        IAPLog::Warn(failure.Code(), "Failed during recovery of purchase ", purchase->UniquePurchaseId, " ",
                     EnumName(purchase->Type), " ", purchase->StoreSkuId, " ", TextOf(failure.Incident));
        if (!IsOfOtherAccount(*purchase)) errors.push_back(failure.Incident);
      }
    }
  }
  co_return RecoveredPurchases{std::move(products), Combined(std::move(errors))};
}

void PaymentSystem::AsyncPurchasesUpdated(StorePurchases purchases) {
  IAPLog::Debug("Got Async Updated", purchases.size(), "Purchases", "IsPending?", isPurchasePending);
  coroutineRunner->StartCoroutine(UpdatePendingPurchases(std::move(purchases)));
}

Task<> PaymentSystem::UpdatePendingPurchases(StorePurchases purchases) {
  co_await NextFrame();
  isPurchasePending = AnyIsPending(purchases);
  IAPLog::Debug("Got", purchases.size(), "Purchases", "IsPending?", isPurchasePending);
  OnAsyncPurchaseUpdate.Dispatch();
}

// ---- For testers

void PaymentSystem::TriggerAsyncPurchasesUpdated() {
  Start(TriggerAsyncPurchasesUpdatedTask(), DelegateResponseHandler<>::Create({}, {}));
}

Task<> PaymentSystem::TriggerAsyncPurchasesUpdatedTask() {
  AsyncPurchasesUpdated(co_await Platform().QueryExistingPurchases());
}

TaskHandle PaymentSystem::HardReset(Ref<IResponseHandler<>> handler) { return Start(HardResetTask(), handler); }

Task<> PaymentSystem::HardResetTask() {
  IAPLog::Warn(PaymentsHardResetPurchase, "Hard payments reset initiated");
  if (!isConnected) co_await Platform().Connect();
  isConnected = true;
  co_await RestorePurchases(DelegateResponseHandler<RecoveredPurchases>::Create({}, {}));  // in any case
  for (const Ref<StorePurchase>& purchase : co_await Platform().QueryExistingPurchases()) {
    IAPLog::Warn(PaymentsHardResetPurchase, "HardReset. Wiping purchases without giving a product. ",
                 purchase->StoreSkuId, " ", purchase->UniquePurchaseId, " ", EnumName(purchase->Type));
    co_await Platform().ConsumePurchase(purchase);
  }
  unfinishedIds.clear();
  purchaseInventory->HardReset();
  skuStorage->Clear();
}

}  // namespace lumaro::payments
