#include "game/services/payments/SkuStorage.h"

#include "game/services/payments/IAPLog.h"
#include "game/services/payments/Json.h"

namespace lumaro::payments {

static Json ToJson(const SkuDetails& sku) {
  return {
      {"Type", EnumName(sku.Type)},
      {"StoreSkuId", sku.StoreSkuId},
      {"LocalisedTitle", sku.LocalisedTitle},
      {"LocalisedDescription", sku.LocalisedDescription},
      {"LocalisedPrice", sku.LocalisedPrice},
      {"PriceAmount", sku.PriceAmount.Amount()},
      {"PriceCurrencyCode", sku.PriceCurrencyCode},
      {"IsValid", true}};
}

static SkuDetails ToSku(const Json& cached) {
  return {
      .Type = EnumParse<SkuType>(Member<std::string>(cached, "Type")).value_or(SkuType::Unknown),
      .StoreSkuId = Member<std::string>(cached, "StoreSkuId"),
      .LocalisedTitle = Member<std::string>(cached, "LocalisedTitle"),
      .LocalisedDescription = Member<std::string>(cached, "LocalisedDescription"),
      .LocalisedPrice = Member<std::string>(cached, "LocalisedPrice"),
      .PriceAmount = Money::FromAmount(Member<double>(cached, "PriceAmount")),
      .PriceCurrencyCode = Member<std::string>(cached, "PriceCurrencyCode")};
}

void CachingSkuStorage::Init() {
  ISkuStorage::Init();
  skus.clear();
  const std::string text = storage->GetString(CACHE_KEY, "");
  if (text.empty()) return;
  try {
    for (const Json& cached : Json::parse(text)) skus.push_back(ToSku(cached));
  } catch (const Json::exception& error) {
    IAPLog::Warn(PaymentResponseCode::CacheSkuFailed, "Failed to load cached skus", error.what());
    skus.clear();
  }
}

void CachingSkuStorage::Set(std::vector<SkuDetails> skuDetails) {
  std::erase_if(skuDetails, [](const SkuDetails& sku) { return !sku.IsValid; });
  skus = std::move(skuDetails);
  Json cache = Json::array();
  for (const SkuDetails& sku : skus) cache.push_back(ToJson(sku));
  try {
    storage->SetString(CACHE_KEY, ToText(cache));
    storage->Save();
  } catch (const Error& error) {
    IAPLog::Warn(PaymentResponseCode::CacheSkuFailed, "Failed to save cached skus", error.what());
  }
}

void CachingSkuStorage::Clear() {
  storage->DeleteKey(CACHE_KEY);
  storage->Save();
}

}  // namespace lumaro::payments
