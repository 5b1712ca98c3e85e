#include "game/services/payments/stores/AndroidPaymentsPlatform.h"

#include "core/collections/ListQueries.h"
#include "core/text/Ascii.h"
#include "game/services/payments/IAPLog.h"
#include "game/services/payments/Json.h"
#include "game/services/payments/WhileRunning.h"

namespace lumaro::payments {

using enum PaymentResponseCode;
using Answer = IAndroidNativeInterface::Answer;

static constexpr int SKU_TYPE_INAPP = 1, kServiceDisconnected = -1;

static std::string FriendlyMessageOf(int code, const char* otherwise) {
  switch (code) {
    case 0: return "Success";
    case 1: return "User pressed back or canceled a dialog";
    case 2: return "Network connection is down";
    case 3: return "User billing error occurred processing the purchase.";
    case 4: return "Requested product is not available for purchase";
    case 5:
      return "Invalid arguments provided to the API. This error can also indicate that the application was not correctly signed or "
             "properly set up for In-app Billing in Google Play, or does not have the necessary permissions in its manifest";
    case 6: return "Purchase failed";
    case 7: return "Failure to purchase since item is already owned";
    case 8: return "Failure to consume since item is not owned";
    case kServiceDisconnected:
      return "Play Store service is not connected now - potentially transient state. Play Store could have been updated in the "
             "background while your app was still running. Try reconnect.";
    case -2: return "Requested feature is not supported by Play Store on the current device.";
    case -19996: return "Cannot start a new purchase while there is one in progress already";
    case -19985: return "Invalid SKU Type (eg. InAppPurchase / Subscription)";
    default: return Concat("Android Error: ", otherwise);
  }
}

// Returns the text of a successful answer, and throws for any other.
static std::string TextOf(const Answer& answer, const char* whatFailed) {
  if (answer.code == 0) return answer.text;
  throw StoreFailure(
      PaymentResponseCode(int(AndroidErrorCodeOffset) + answer.code), FriendlyMessageOf(answer.code, whatFailed),
      Concat("Android Internal Error: ", answer.code, ". ", answer.debugMessage));
}

static Ref<StorePurchase> ToPurchase(const Json& json) {
  auto purchase = New<AndroidPurchase>();
  purchase->skus = Member<std::vector<std::string>>(json, "skus");
  purchase->quantity = Member<int>(json, "quantity");
  purchase->purchaseState = Member<int>(json, "purchaseState");
  purchase->purchaseToken = Member<std::string>(json, "purchaseToken");
  purchase->StoreSkuId = GetSafe(purchase->skus, 0);
  purchase->UniquePurchaseId = Member<std::string>(json, "orderId");
  purchase->State =
      purchase->purchaseState == 1 ? PurchaseState::Purchased
      : purchase->purchaseState == 2
          ? PurchaseState::Pending
          : PurchaseState::Unknown;
  const auto purchaseTime = Member<std::int64_t>(json, "purchaseTime");
  purchase->PurchaseDateTime = DateTime::FromUnixMilliseconds(purchaseTime);
  purchase->receipt = ToText(
      {{"skus", purchase->skus},
       {"quantity", purchase->quantity},
       {"orderId", purchase->UniquePurchaseId},
       {"originalJson", Member<std::string>(json, "originalJson")},
       {"packageName", Member<std::string>(json, "packageName")},
       {"purchaseTime", purchaseTime},
       {"purchaseToken", purchase->purchaseToken},
       {"signature", Member<std::string>(json, "signature")},
       {"autoRenewing", Member<bool>(json, "autoRenewing")},
       {"purchaseState", purchase->purchaseState}});
  return purchase;
}

// The text contains tokens, and the parser's error message may quote it. So neither of them may be in an error or in
// the log.
static StorePurchases DeserializePurchases(const std::string& text) {
  StorePurchases purchases;
  try {
    for (const Json& json : Json::parse(text.empty() ? "[]" : text).get<std::vector<Json>>())
      purchases.push_back(ToPurchase(json));
  } catch (const Json::exception& error) {
    throw StoreFailure(
        ResultJsonError, "Query Purchases Failed", Concat("Failed to decode purchases json: error ", error.id));
  }
  return purchases;
}

// An invalid update is ignored, because the next query returns its purchases.
static std::optional<StorePurchases> PurchasesOfUpdate(const Answer& update) {
  try {
    return DeserializePurchases(update.text);
  } catch (const PaymentFailure& failure) {
    IAPLog::Warn(AsyncPurchaseUpdateFailure, "Unexpected exception in AsyncPurchasesUpdated ",
                 failure.Incident->DebugMessage(), " ", update.code, " ", update.debugMessage);
    return {};
  }
}

static SkuDetails ToSkuDetails(const Json& json) {
  const std::string type = ToLowerAscii(Member<std::string>(json, "type"));
  return {
      .Type = type == "inapp"  ? SkuType::InAppPurchase
              : type == "subs" ? SkuType::Subscription
                               : SkuType::Unknown,
      .StoreSkuId = Member<std::string>(json, "sku"),
      .LocalisedTitle = Member<std::string>(json, "title"),
      .LocalisedDescription = Member<std::string>(json, "description"),
      .LocalisedPrice = Member<std::string>(json, "price"),
      .PriceAmount = {Member<std::int64_t>(json, "priceAmountMicros")},
      .PriceCurrencyCode = Member<std::string>(json, "priceCurrencyCode")};
}

Task<> AndroidPaymentsPlatform::Connect() {
  IAPLog::Debug("Connect()");
  while (isConnecting) co_await NextFrame();
  if (*connected) co_return;
  const TrueWhileRunning connecting(isConnecting);
  Mailbox<Answer> setupFinished;
  const auto disconnected = [flag = connected, setupFinished] {
    *flag = false;
    setupFinished({.code = kServiceDisconnected});  // the setup may not have finished
  };
  nativeInterface->Connect({setupFinished, disconnected, purchasesUpdated});
  const Answer answer = co_await NextIn(setupFinished);
  IAPLog::Debug("Billing Setup Finished", NameOf(PaymentResponseCode(int(AndroidErrorCodeOffset) + answer.code)));
  TextOf(answer, "Setup Failed");
  *connected = true;
  listener->StopAllCoroutines();
  listener->StartCoroutine(ListenBetweenPurchases());
}

void AndroidPaymentsPlatform::SetAsyncPurchasesUpdatedCallback(Callback<StorePurchases> callback) {
  IAPLog::Debug("SetAsyncPurchasesUpdatedCallback");
  asyncPurchaseUpdate = std::move(callback);
}

void AndroidPaymentsPlatform::Dispose() {
  IAPLog::Debug("Dispose()");
  listener->StopAllCoroutines();
  asyncPurchaseUpdate = {};
  *connected = false;
  nativeInterface->EndConnection();
  onlyInstance.Release();
}

Task<std::vector<SkuDetails>> AndroidPaymentsPlatform::QueryAvailableSkus(Ref<GameProductsConfig> productConfig) {
  IAPLog::Debug("QueryAvailableSkus()");
  OrderedSet<std::string> ids;
  for (const Ref<IGameProduct>& product : productConfig->GameProducts)
    if (product->Type() == SkuType::InAppPurchase && !product->PlayStoreSkuId().empty())
      ids.Add(product->PlayStoreSkuId());
  std::string lines, logged = "Getting SKUs:";
  for (const std::string& id : ids) {
    lines += (lines.empty() ? "" : "\n") + id;
    logged += " " + id;
  }
  IAPLog::Debug(logged);
  std::vector<SkuDetails> skus;
  if (lines.empty()) co_return skus;

  Mailbox<Answer> reply;
  nativeInterface->GetSkus(SKU_TYPE_INAPP, lines, reply);
  const std::string text = TextOf(co_await NextIn(reply), "Get Skus Failed");
  IAPLog::Debug("Got skuJson", text);
  try {
    for (const Json& json : Json::parse(text).get<std::vector<Json>>()) skus.push_back(ToSkuDetails(json));
  } catch (const Json::exception& error) {
    throw StoreFailure(ResultJsonError, "Get Skus Failed", Concat("Failed to decode json: ", text, " ", error.what()));
  }
  if (skus.empty())
    throw StoreFailure(NoStoreSkus, "Store is empty", "Check products are in the store and your account is valid.");
  IAPLog::Debug("GetSkus Done", "Found", skus.size(), "Skus");
  co_return skus;
}

Task<StorePurchases> AndroidPaymentsPlatform::QueryExistingPurchases() {
  IAPLog::Debug("QueryExistingPurchases()");
  co_await Connect();
  Mailbox<Answer> reply;
  nativeInterface->GetPurchases(SkuType::InAppPurchase, reply);
  StorePurchases purchases = DeserializePurchases(TextOf(co_await NextIn(reply), "Query Purchases Failed"));
  IAPLog::Debug("Got", purchases.size(), "Purchases", EnumName(SkuType::InAppPurchase));
  co_return purchases;
}

Task<Ref<StorePurchase>> AndroidPaymentsPlatform::Purchase(SkuDetails skuDetail, std::string obscuredUserId, bool) {
  IAPLog::Debug("Purchase()");
  if (isPurchasing)
    throw StoreFailure(
        PurchaseAlreadyInProgress, "Purcase already in progress", "Can only purchase one product at a time");
  if (skuDetail.Type == SkuType::Subscription) nativeInterface->StartSubscriptionPurchase();
  if (skuDetail.Type != SkuType::InAppPurchase)
    throw StoreFailure(
        SkuTypeNotSupported, "Unsupported Purchase", Concat("Sku Type Unsupported ", skuDetail.StoreSkuId));
  TrueWhileRunning purchasing(isPurchasing);
  co_await Connect();
  HandleUpdatesWithoutPurchase();  // an old failure must not end this purchase
  Mailbox<Answer> started;
  nativeInterface->StartInAppPurchase(skuDetail.StoreSkuId, obscuredUserId, started);
  TextOf(co_await NextIn(started), "Start Purchase Failed");

  Ref<StorePurchase> purchase = co_await WaitForPurchase(skuDetail.StoreSkuId);
  IAPLog::Debug("Got purchase state", Cast<AndroidPurchase>(purchase)->purchaseState);
  if (purchase->State == PurchaseState::Purchased) co_return purchase;
  if (purchase->State == PurchaseState::Pending) throw StoreFailure(PurchasePending, "Payment is pending");
  throw StoreFailure(
      PurchaseStateUnexpected, Concat("Purchase state unexpected ", Cast<AndroidPurchase>(purchase)->purchaseState));
}

Task<Ref<StorePurchase>> AndroidPaymentsPlatform::WaitForPurchase(std::string storeSkuId) {
  for (;;) {
    const Answer update = co_await NextIn(purchasesUpdated);
    IAPLog::Debug("PurchasesUpdated", update.code, update.debugMessage);
    const auto code = PaymentResponseCode(int(AndroidErrorCodeOffset) + update.code);
    if (code != Android_Ok && code != Android_UserCanceled) IAPLog::Warn(code, "Purchase Failed", update.debugMessage);
    TextOf(update, "Purchase Failed");
    for (const Ref<StorePurchase>& purchase : PurchasesOfUpdate(update).value_or(StorePurchases()))
      if (purchase->StoreSkuId == storeSkuId) co_return purchase;
  }
}

Task<> AndroidPaymentsPlatform::ListenBetweenPurchases() {
  for (;;) {
    co_await NextFrame();
    if (!isPurchasing) HandleUpdatesWithoutPurchase();
  }
}

void AndroidPaymentsPlatform::HandleUpdatesWithoutPurchase() {
  while (const std::optional<Answer> update = purchasesUpdated.Take()) {
    IAPLog::Debug(update->code == 0 ? "AsyncPurchasesUpdated" : "AsyncPurchasesUpdated Not Ok", update->code,
                  update->debugMessage);
    if (update->code != 0 || !asyncPurchaseUpdate) continue;
    if (auto purchases = PurchasesOfUpdate(*update)) asyncPurchaseUpdate(*purchases);
  }
}

Task<std::string> AndroidPaymentsPlatform::GetValidationReceipt(Ref<StorePurchase> purchase) {
  co_return Cast<AndroidPurchase>(purchase)->receipt;
}

bool AndroidPaymentsPlatform::IsInvalid(const StorePurchase& purchase) const {
  const auto* android = dynamic_cast<const AndroidPurchase*>(&purchase);
  return android && (android->skus.size() > 1 || android->quantity > 1);
}

Task<> AndroidPaymentsPlatform::ConsumePurchase(Ref<StorePurchase> purchase) {
  const std::string token = Cast<AndroidPurchase>(purchase)->purchaseToken;
  auto beginningOf = [](const std::string& secret) { return secret.substr(0, 6); };
  IAPLog::Debug("Consuming", purchase->StoreSkuId, beginningOf(token));
  co_await Connect();
  Mailbox<Answer> reply;
  nativeInterface->ConsumePurchase(token, reply);
  const std::string consumed = TextOf(co_await NextIn(reply), "Failed to consume purchase");
  if (consumed != token)
    throw StoreFailure(ConsumedWrongPurchase, "Found Wrong Purchase",
                       Concat("Expected ", beginningOf(token), " Consumed ", beginningOf(consumed)));
}

}  // namespace lumaro::payments
