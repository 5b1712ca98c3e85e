#include "game/services/payments/stores/EnginePaymentsPlatform.h"

#include "game/services/payments/IAPLog.h"
#include "game/services/payments/Json.h"
#include "game/text/Lang.h"
#include "logic/platform/Text.h"

namespace lumaro::payments {

static StorePurchases LoadUnconsumed(const IPrefsStorage& prefs) {
  StorePurchases purchases;
  for (const Json& stored : Json::parse(prefs.GetString(EnginePaymentsPlatform::PREF_KEY, "[]"))) {
    if (stored.is_null()) continue;
    auto purchase = purchases.emplace_back(New<StorePurchase>());
    purchase->Type = Member<SkuType>(stored, "Type");
    purchase->StoreSkuId = Member<std::string>(stored, "StoreSkuId");
    purchase->UniquePurchaseId = Member<std::string>(stored, "UniquePurchaseId");
    purchase->PurchaseDateTime = DateTime::FromUnixMilliseconds(Member<std::int64_t>(stored, "PurchaseTime"));
    purchase->State = Member<PurchaseState>(stored, "State");
    purchase->ObscuredUserId = Member<std::string>(stored, "ObscuredUserId");
  }
  return purchases;
}

static void SaveUnconsumed(IPrefsStorage& prefs, const StorePurchases& purchases) {
  Json stored = Json::array();
  for (const Ref<StorePurchase>& purchase : purchases)
    stored.push_back(
        {{"Type", purchase->Type},
         {"StoreSkuId", purchase->StoreSkuId},
         {"UniquePurchaseId", purchase->UniquePurchaseId},
         {"PurchaseTime", purchase->PurchaseDateTime.UnixMilliseconds()},
         {"State", purchase->State},
         {"ObscuredUserId", purchase->ObscuredUserId}});
  prefs.SetString(EnginePaymentsPlatform::PREF_KEY, ToText(stored));
  prefs.Save();
}

// Like a real store, writes the price in the form of the player's language.
static std::string LocalisedPriceOf(int cents) {
  const std::string dollars = Concat(cents / 100), rest = Concat(cents / 10 % 10, cents % 10);
  if (!Lang::IsReady() || !Lang::HasTran("store-price-usd")) return Concat('$', dollars, '.', rest);
  return Lang::TranWithParams("store-price-usd").Bind("dollars", dollars).Bind("cents", rest).Write().ToString();
}

void EnginePaymentsPlatform::HardReset(IPrefsStorage& prefs) { SaveUnconsumed(prefs, {}); }

Ref<StorePurchase> EnginePaymentsPlatform::AddPurchase(
    IPrefsStorage& prefs, const std::string& storeSkuId, DateTime moment, std::string obscuredUserId) {
  auto purchase = New<StorePurchase>();
  purchase->StoreSkuId = storeSkuId;
  purchase->UniquePurchaseId = logic::NewGuidText();
  purchase->State = PurchaseState::Purchased;
  purchase->PurchaseDateTime = moment;
  purchase->ObscuredUserId = std::move(obscuredUserId);
  StorePurchases unconsumed = LoadUnconsumed(prefs);
  unconsumed.push_back(purchase);
  SaveUnconsumed(prefs, unconsumed);
  return purchase;
}

std::string EnginePaymentsPlatform::Receipt(const std::string& transactionId, const std::string& productId) {
  return ToText({{"transactionId", transactionId}, {"productId", productId}});
}

Task<> EnginePaymentsPlatform::Connect() {
  IAPLog::Debug("Connect()");
  co_await NextFrame();
  if (Debug_BlockConnect) co_await Completion<>();
}

Task<std::vector<SkuDetails>> EnginePaymentsPlatform::QueryAvailableSkus(Ref<GameProductsConfig> productConfig) {
  IAPLog::Debug("QueryAvailableSkus()");
  co_await NextFrame();
  std::vector<SkuDetails> skus;
  if (Debug_RemoveAllSkus) co_return skus;
  for (const Ref<IGameProduct>& product : productConfig->GameProducts) {
    const int cents = product->USDReportingCents();
    skus.push_back(
        {.StoreSkuId = GetStoreSkuId(*product),
         .LocalisedTitle = Concat("test_sku_", skus.size()),
         .LocalisedDescription = "$" + Money::FromCents(cents).ToString(),
         .LocalisedPrice = LocalisedPriceOf(cents),
         .PriceAmount = Money::FromCents(cents),
         .PriceCurrencyCode = "USD"});
  }
  co_return skus;
}

Task<StorePurchases> EnginePaymentsPlatform::QueryExistingPurchases() {
  IAPLog::Debug("QueryExistingPurchases()");
  co_await NextFrame();
  co_return LoadUnconsumed(*prefs);
}

Task<> EnginePaymentsPlatform::StartRestorePurchases() { co_await NextFrame(); }

Task<Ref<StorePurchase>> EnginePaymentsPlatform::Purchase(SkuDetails skuDetail, std::string obscuredUserId, bool) {
  IAPLog::Debug("Purchase()", skuDetail.StoreSkuId);
  co_await NextFrame();
  const auto askPlayer = *AskPlayer;
  const bool isAgreed = !askPlayer || co_await askPlayer(skuDetail);
  if (!isAgreed) throw StoreFailure(PaymentResponseCode::Android_UserCanceled, "The player has not bought it");
  co_return AddPurchase(*prefs, skuDetail.StoreSkuId, clock->Now(), obscuredUserId);
}

Task<std::string> EnginePaymentsPlatform::GetValidationReceipt(Ref<StorePurchase> purchase) {
  co_return Receipt(purchase->UniquePurchaseId, purchase->StoreSkuId);
}

Task<> EnginePaymentsPlatform::ConsumePurchase(Ref<StorePurchase> purchase) {
  IAPLog::Debug("ConsumePurchase()", purchase->UniquePurchaseId);
  co_await NextFrame();
  StorePurchases unconsumed = LoadUnconsumed(*prefs);
  if (!std::erase_if(unconsumed, [&](const Ref<StorePurchase>& kept) {
        return kept->UniquePurchaseId == purchase->UniquePurchaseId;
      }))
    throw StoreFailure(PaymentResponseCode::EnginePurchaseNotFound, "Purchase not found to consume");
  SaveUnconsumed(*prefs, unconsumed);
}

}  // namespace lumaro::payments
