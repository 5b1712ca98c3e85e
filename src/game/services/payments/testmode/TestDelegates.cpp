#include "game/services/payments/testmode/TestDelegates.h"

#include "game/services/payments/IAPLog.h"
#include "game/services/payments/stores/EnginePaymentsPlatform.h"

namespace lumaro::payments {

using enum PaymentResponseCode;

static constexpr float kSlowConnectSeconds = 10;

// These receipts are as long as real ones. So a server has to refuse them for their content.
static std::string ReceiptOfAnotherAndroidApp() {
  return Concat(R"({"orderId":"GPA.0000-0000-0000-00000","packageName":"hacked.kestrungames.paymentstest.devprod",)",
                R"("productId":"store_product_1","purchaseTime":1551448019525,"purchaseState":0,"purchaseToken":")",
                std::string(187, 'x'), R"("})");
}
static std::string ReceiptOfNoAppleApp() { return Concat(R"({"token": ")", std::string(3044, 'A'), R"("})"); }

static void FailIf(bool isSet, PaymentResponseCode code, const char* message) {
  if (isSet) throw PaymentFailure(code, message);
}

Task<> PaymentsPlatformTestDelegate::Delay() {
  for (int frame = 0; frame < settings->FramesDelay; ++frame) co_await NextFrame();
}

Task<> PaymentsPlatformTestDelegate::Connect() {
  co_await Delay();
  if (settings->SlowConnect) co_await Wait(kSlowConnectSeconds);
  FailIf(settings->ConnectFailure, MockConnectionFailure, "You set Connect to fail");
  FailIf(settings->StartOffline && !std::exchange(hasFailedConnect, true), MockConnectionFailure,
         "You set the initial connect to fail");
  if (settings->ConnectException) throw Error("Connection Exception, You Set Connect to throw an exception");
  co_await delegatePlatform->Connect();
}

Task<std::vector<SkuDetails>> PaymentsPlatformTestDelegate::QueryAvailableSkus(Ref<GameProductsConfig> productConfig) {
  co_await Delay();
  FailIf(settings->QueryAvailableSkusFailure, MockQueryAvailableSkusFailure, "You set QueryAvailableSkus to fail");
  co_return co_await delegatePlatform->QueryAvailableSkus(productConfig);
}

Task<StorePurchases> PaymentsPlatformTestDelegate::QueryExistingPurchases() {
  co_await Delay();
  FailIf(settings->QueryExistingPurchasesFailure, MockQueryExistingPurchasesFailure,
         "You set QueryExistingPurchases to fail");
  StorePurchases purchases = co_await delegatePlatform->QueryExistingPurchases();
  if (!settings->PurchaseDeferred) co_return purchases;
  IAPLog::Debug("deferred", purchases.size());
  for (const Ref<StorePurchase>& purchase : purchases) {
    purchase->State = PurchaseState::Pending;
    purchase->PurchaseDateTime = DateTime::FromUnixMilliseconds(0);
  }
  co_return purchases;
}

Task<> PaymentsPlatformTestDelegate::StartRestorePurchases() {
  co_await Delay();
  FailIf(
      settings->StartRestorePurchaseFailure, MockStartRestorePurchasesFailure, "You set StartRestorePurchases to fail");
  co_await delegatePlatform->StartRestorePurchases();
}

Task<Ref<StorePurchase>> PaymentsPlatformTestDelegate::Purchase(
    SkuDetails skuDetail, std::string obscuredUserId, bool) {
  co_await Delay();
  FailIf(settings->PurchaseFailure, MockPurchaseFailure, "You set Purchase to fail");
  FailIf(settings->PurchaseOffline, PaymentsOffline, "You set Purchase to report offline");
  FailIf(settings->CancelPurchase, Android_UserCanceled, "User cancelled the purchase");
  Ref<StorePurchase> purchase =
      co_await delegatePlatform->Purchase(skuDetail, obscuredUserId, settings->SimulateAskToBuy);
  if (settings->PurchaseDeferred) IAPLog::Debug("Triggering as deferred");
  FailIf(settings->PurchaseDeferred, PaymentDeferred, "You set payment to defer");
  co_return purchase;
}

Task<std::string> PaymentsPlatformTestDelegate::GetValidationReceipt(Ref<StorePurchase> purchase) {
  co_await Delay();
  const std::string receipt = co_await delegatePlatform->GetValidationReceipt(purchase);
  if (!settings->HackedReceipt && !settings->RetryReceipt) co_return receipt;
  IAPLog::Debug("hacking receipt");
  if (StoreType() == StoreType::GooglePlay) co_return ReceiptOfAnotherAndroidApp();
  if (StoreType() == StoreType::AppStore) co_return ReceiptOfNoAppleApp();
  const std::string transactionId = (settings->HackedReceipt ? "hacked:" : "retry:") + purchase->UniquePurchaseId;
  IAPLog::Debug(transactionId);
  co_return EnginePaymentsPlatform::Receipt(transactionId, purchase->StoreSkuId);
}

void PaymentsPlatformTestDelegate::SetAsyncPurchasesUpdatedCallback(Callback<StorePurchases> callback) {
  IAPLog::Debug("Delegate.SetAsyncPurchasesUpdatedCallback");
  delegatePlatform->SetAsyncPurchasesUpdatedCallback(callback);
}

Task<> PaymentsPlatformTestDelegate::ConsumePurchase(Ref<StorePurchase> purchase) {
  co_await Delay();
  FailIf(settings->ConsumePurchaseFailure, MockConsumePurchaseFailure, "You set ConsumePurchaseSuccess to fail");
  co_await delegatePlatform->ConsumePurchase(purchase);
}

Task<std::optional<PurchasedProduct>> PurchaseInventoryTestDelegate::StartPurchase(
    Ref<IGameProduct> product, std::string trafficSource) {
  if (!settings->SkipStartPurchase) co_return co_await delegateInventory->StartPurchase(product, trafficSource);
  IAPLog::Debug("test is set to skip start purchase");
  co_return std::nullopt;
}

static PaymentSystem::Parts WithDelegates(PaymentSystem::Parts parts, const Ref<PaymentsTestSettings>& settings) {
  parts.Platform = New<PaymentsPlatformTestDelegate>(parts.Platform, settings);
  parts.PurchaseInventory = New<PurchaseInventoryTestDelegate>(parts.PurchaseInventory, settings);
  return parts;
}

PaymentSystemTestDelegate::PaymentSystemTestDelegate(Parts parts, Ref<PaymentsTestSettings> settings)
    : PaymentSystem(WithDelegates(std::move(parts), settings)), settings(settings) {}

TaskHandle PaymentSystemTestDelegate::Initialise(Ref<IResponseHandler<>> handler) {
  TaskHandle initialising = PaymentSystem::Initialise(handler);
  if (settings->SameFrameConnectAndDispose) Dispose();
  return initialising;
}

TaskHandle PaymentSystemTestDelegate::HardReset(Ref<IResponseHandler<>> handler) {
  settings->Reset();
  return PaymentSystem::HardReset(handler);
}

}  // namespace lumaro::payments
