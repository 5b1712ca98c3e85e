#include "game/services/payments/stores/iOSPaymentsPlatform.h"

#include "core/collections/ListQueries.h"
#include "core/text/ParseNumber.h"
#include "engine/app/Application.h"
#include "game/services/payments/IAPLog.h"
#include "game/services/payments/Json.h"
#include "game/services/payments/WhileRunning.h"

namespace lumaro::payments {

using enum PaymentResponseCode;

namespace {

enum class TransactionState { Unknown, Purchasing, Deferred, Failed, Purchased, Restored };

PaymentResponseCode CodeOf(const Json& error) {
  const std::string domain = Member<std::string>(error, "domain");
  const int code = Member<int>(error, "code");
  if (domain == "com.kestrun.payments" || domain == "com.kestrungames.payments") return PaymentResponseCode(code);
  if (domain == "SKErrorDomain") return PaymentResponseCode(int(iOS_SKErrorCodeOffset) + code);
  if (domain == "NSURLErrorDomain") return PaymentResponseCode(int(NSURLErrorOffset) + code);
  return Unknown;
}

void ThrowErrorOf(const Json& result) {
  const Json error = Member<Json>(result, "error");
  if (error.is_null()) return;
  throw StoreFailure(CodeOf(error), Member<std::string>(error, "localizedDescription"),
                     Member<std::string>(error, "localizedFailureReason"));
}

// Passes an answer without an error to `take`, and returns the result. The log shows the answer under `name`.
template <class Take>
auto Read(const char* name, const std::string& answer, Take take) {
  IAPLog::Debug(name, answer);
  try {
    const Json result = Json::parse(answer);
    ThrowErrorOf(result);
    return take(result);
  } catch (const Json::exception& error) {
    IAPLog::Warn(ResultJsonError, error.what());
    throw StoreFailure(ResultJsonError, Concat("Error ", int(ResultJsonError)),
                       Concat("Failed to decode json: ", answer, " ", error.what()));
  }
}

void ExpectNoError(const char* name, const std::string& answer) {
  Read(name, answer, [](const Json&) {});
}

// Reads "1,299.00".
std::optional<Money> ParsePrice(std::string text) {
  std::erase(text, ',');
  const std::optional<double> amount = ParseNumber<double>(text);
  if (!amount) return {};
  return Money::FromAmount(*amount);
}

std::vector<SkuDetails> ProductsOf(const Json& result) {
  std::vector<SkuDetails> skus;
  for (const Json& product : Member<std::vector<Json>>(result, "products")) {
    const std::optional<Money> price = ParsePrice(Member<std::string>(product, "priceNumber"));
    skus.push_back(
        {.StoreSkuId = Member<std::string>(product, "productIdentifier"),
         .LocalisedTitle = Member<std::string>(product, "localizedTitle"),
         .LocalisedDescription = Member<std::string>(product, "localizedDescription"),
         .LocalisedPrice = Member<std::string>(product, "priceFormatted"),
         .PriceAmount = price.value_or(Money()),
         .PriceCurrencyCode = Member<std::string>(product, "priceCurrencyCode"),
         .IsValid = price.has_value()});
  }
  return skus;
}

Ref<StorePurchase> PurchaseOfTransaction(const Json& transaction) {
  auto purchase = New<StorePurchase>();
  purchase->StoreSkuId = Member<std::string>(Member<Json>(transaction, "payment"), "productIdentifier");
  purchase->UniquePurchaseId = Member<std::string>(transaction, "transactionIdentifier");
  purchase->PurchaseDateTime = DateTime::FromUnixMilliseconds(Member<std::int64_t>(transaction, "purchaseTime"));
  const auto state = Member<TransactionState>(transaction, "transactionState");
  if (state == TransactionState::Deferred) purchase->State = PurchaseState::Pending;
  if (state == TransactionState::Purchased || state == TransactionState::Restored)
    purchase->State = PurchaseState::Purchased;
  return purchase;
}

StorePurchases TransactionsOf(const Json& result) {
  if (Member<Json>(result, "transactions").is_null())
    throw StoreFailure(NoDataInResponse, "No Data In Response", "No transactions");
  StorePurchases purchases;
  for (const Json& transaction : Member<std::vector<Json>>(result, "transactions"))
    purchases.push_back(PurchaseOfTransaction(transaction));
  return purchases;
}

Ref<StorePurchase> PaidTransactionOf(const Json& result, const std::string& sku) {
  const Json transaction = Member<Json>(result, "transaction");
  if (transaction.is_null())
    throw StoreFailure(
        NoDataInResponse, "No Data In Response", "Callback didn't return anything when trying to purchase " + sku);
  switch (const auto state = Member<TransactionState>(transaction, "transactionState")) {
    case TransactionState::Purchased:
    case TransactionState::Restored: return PurchaseOfTransaction(transaction);
    case TransactionState::Deferred:
      throw StoreFailure(
          PaymentDeferred, "Payment Deferred", "Invalid transaction state when trying to purchase " + sku);
    case TransactionState::Failed:
      ThrowErrorOf(transaction);
      throw StoreFailure(TransactionFailed, "Transaction Failed", "Transaction failed, but no error reported");
    default:
      throw StoreFailure(InvalidTransactionState, "Invalid Transaction State",
                         Concat("Invalid transaction state ", EnumName(state), " when trying to purchase ", sku));
  }
}

// An invalid update is ignored, because the next query returns its transactions. An error beside the transactions does
// not concern them.
std::optional<StorePurchases> TransactionsOfUpdate(const std::string& update) {
  try {
    const Json result = Json::parse(update);
    if (!Member<Json>(result, "transactions").is_null()) return TransactionsOf(result);
  } catch (const Json::exception& error) {
    IAPLog::Warn(ResultJsonError, error.what());
  }
  return {};
}

std::optional<std::string> NextUpdate(const Mailbox<std::string>& updates, bool isSyncRunning) {
  std::optional<std::string> update = updates.Take();
  if (update) IAPLog::Debug("HandlePurchasesUpdated", *update, "SyncRunning", isSyncRunning);
  return update;
}

}  // namespace

iOSPaymentsPlatform::iOSPaymentsPlatform(std::shared_ptr<IiOSNativeInterface> native)
    : nativeInterface(std::move(native)) {
  if (!nativeInterface) throw Error("The plugin hasn't been built with the iOSNativeImplementation");
}

Task<> iOSPaymentsPlatform::Connect() {
  IAPLog::Debug("Connect()");
  nativeInterface->KestrunPayments_Startup(purchasesUpdated, purchasesRestored);
  listener->StopAllCoroutines();
  listener->StartCoroutine(ListenBetweenCalls());
  IAPLog::Debug("Started()");
  co_return;
}

void iOSPaymentsPlatform::Dispose() {
  listener->StopAllCoroutines();
  asyncPurchaseUpdate = {};
  nativeInterface->KestrunPayments_Shutdown();
  onlyInstance.Release();
}

// The store reports each change by a call again, as an update. These updates are ignored during the call.
Task<std::string> iOSPaymentsPlatform::Sync(Mailbox<std::string> reply) {
  const CountedWhileRunning syncing(syncsRunning);
  co_return co_await NextIn(reply);
}

Task<> iOSPaymentsPlatform::ListenBetweenCalls() {
  for (;;) {
    co_await NextFrame();
    if (isWaitingForInterrupted) continue;
    while (const std::optional<std::string> update = NextUpdate(purchasesUpdated, syncsRunning > 0)) {
      if (syncsRunning > 0 || !asyncPurchaseUpdate) continue;
      if (auto purchases = TransactionsOfUpdate(*update)) asyncPurchaseUpdate(*purchases);
    }
  }
}

Task<std::vector<SkuDetails>> iOSPaymentsPlatform::QueryAvailableSkus(Ref<GameProductsConfig> productConfig) {
  IAPLog::Debug("QueryAvailableSkus()", Application::Identifier());
  std::vector<std::string> ids;
  for (const Ref<IGameProduct>& product : productConfig->GameProducts)
    if (!Exists(ids, product->AppStoreSkuId())) ids.push_back(product->AppStoreSkuId());
  IAPLog::Debug("QueryAvailableSkus()");
  Mailbox<std::string> reply;
  nativeInterface->KestrunPayments_FetchProducts(ids, reply);
  co_return Read("HandleFetchProducts", co_await NextIn(reply), ProductsOf);
}

Task<StorePurchases> iOSPaymentsPlatform::QueryExistingPurchases() {
  IAPLog::Debug("QueryExistingPurchases()");
  Mailbox<std::string> reply;
  nativeInterface->KestrunPayments_GetPurchases(reply);
  co_return Read("HandleExistingPurchases", co_await Sync(reply), TransactionsOf);
}

Task<> iOSPaymentsPlatform::StartRestorePurchases() {
  IAPLog::Debug("RestorePurchase()");
  purchasesRestored.Clear();  // the plug-in may answer through either of its two callbacks
  nativeInterface->KestrunPayments_StartRestorePurchases(purchasesRestored);
  ExpectNoError("HandlePurchasesRestored", co_await Sync(purchasesRestored));
}

// After any other error the store may still deliver the purchase.
static bool IsFinal(const IErrorIncident& error) {
  const auto code = PaymentResponseCode(error.ErrorCode());
  return code == iOS_SKErrorPaymentCancelled || code == PurchasePending || code == PaymentDeferred;
}

Task<Ref<StorePurchase>> iOSPaymentsPlatform::Purchase(
    SkuDetails skuDetail, std::string obscuredUserId, bool simulateAskToBuy) {
  IAPLog::Debug("Purchase()", skuDetail.StoreSkuId);
  Mailbox<std::string> reply;
  nativeInterface->KestrunPayments_StartPurchase(skuDetail.StoreSkuId, obscuredUserId, simulateAskToBuy, reply);
  const std::string answer = co_await Sync(reply);
  Ref<StorePurchase> purchase;
  Ref<IErrorIncident> error;
  try {
    purchase = Read("HandlePurchaseResult", answer, [&](const Json& result) {
      return PaidTransactionOf(result, skuDetail.StoreSkuId);
    });
  } catch (const PaymentFailure& failure) {
    error = failure.Incident;
  }
  if (error && !IsFinal(*error)) {
    purchase = co_await WaitForInterruptedPurchase(skuDetail.StoreSkuId);
    IAPLog::Debug(
        "Finished waiting for possible interrupt payment. ", purchase ? "Recovered purchase" : "No purchase recovered");
  }
  if (purchase) IAPLog::Debug("Sending purchase");
  IAPLog::Debug("Finished purchasing");
  if (purchase) co_return purchase;
  if (!error) throw StoreFailure(NoPurchaseResult, "Failed to find purchase or error");
  throw PaymentFailure(error);
}

Task<Ref<StorePurchase>> iOSPaymentsPlatform::WaitForInterruptedPurchase(std::string storeSkuId) {
  IAPLog::Debug("Error Found. Waiting for possible interrupt payment");
  TrueWhileRunning waiting(isWaitingForInterrupted);
  for (float waited = 0; waited < InterruptablePurchaseWaitTime; waited += FrameClock::Current().DeltaTime()) {
    while (const std::optional<std::string> update = NextUpdate(purchasesUpdated, /*isSyncRunning=*/false))
      for (const Ref<StorePurchase>& purchase : TransactionsOfUpdate(*update).value_or(StorePurchases()))
        // The store may also report the failed purchase again, whose state differs.
        if (purchase->StoreSkuId == storeSkuId && purchase->State == PurchaseState::Purchased) {
          IAPLog::Debug("Interrupted purchase recovered");
          co_return purchase;
        }
    co_await NextFrame();
  }
  co_return nullptr;
}

Task<std::string> iOSPaymentsPlatform::GetValidationReceipt(Ref<StorePurchase>) {
  Mailbox<std::string> reply;
  nativeInterface->KestrunPayments_GetReceipt(reply);
  const std::string receipt = co_await NextIn(reply);
  if (receipt.empty()) {
    IAPLog::Warn(ReceiptNotFound, "Failed to get any receipt");
    throw StoreFailure(ReceiptNotFound, Concat("Error ", int(ReceiptNotFound)), "Failed to find receipt");
  }
  co_return ToText({{"token", receipt}});
}

Task<> iOSPaymentsPlatform::ConsumePurchase(Ref<StorePurchase> purchase) {
  Mailbox<std::string> reply;
  nativeInterface->KestrunPayments_ConsumePurchase(purchase->UniquePurchaseId, purchase->StoreSkuId, reply);
  ExpectNoError("HandleConsumeResult", co_await Sync(reply));
}

}  // namespace lumaro::payments
