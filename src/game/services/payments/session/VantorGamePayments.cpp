#include "game/services/payments/session/VantorGamePayments.h"

#include "logic/profile/UserBasicInfo.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/shop/purchases/PurchasingSystemV2.h"
#include "model/config/game.h"
#include "model/config/rewards.h"
#include "model/payment.config.h"
#include "model/vantor.model.h"

namespace lumaro {

static constexpr const char* kPurchasingChannel = "PurchasingV2";

IAPProduct::IAPProduct(Ptr<IAPPurchaseData> data) : Data(std::move(data)) {}
IAPProduct::~IAPProduct() = default;
std::string IAPProduct::GameProductId() const { return Data->id; }
payments::SkuType IAPProduct::Type() const {
  return Data->iapSku() ? Data->iapSku()->skuType : payments::SkuType::Unknown;
}
std::string IAPProduct::PlayStoreSkuId() const { return Data->iapSku() ? Data->iapSku()->PlayStoreSkuId : ""; }
std::string IAPProduct::AppStoreSkuId() const { return Data->iapSku() ? Data->iapSku()->AppStoreSkuId : ""; }
int IAPProduct::USDReportingCents() const { return Data->iapSku() ? Data->iapSku()->usdReportingCents : 0; }

static Ptr<IAPPurchaseData> ToIAPPurchaseData(const config::IAPTemplate& row) {
  auto data = New<IAPPurchaseData>(row.Root());
  data->id = row.id;
  data->iapSku_id = row.iapSku_id;
  data->rewards = row.rewards;
  return data;
}

Ref<payments::GameProductsConfig> VantorGamePayments::GetGameProducts() {
  if (products) return products;
  std::vector<Ref<payments::IGameProduct>> all;
  OrderedSet<std::string> ids;
  auto add = [&](const Ptr<IAPPurchaseData>& data) {
    // The SKU may have been removed since the purchase started.
    const bool isNew = data && data->iapSku() && ids.Add(data->id);
    if (isNew) all.push_back(New<IAPProduct>(data));
    return isNew;
  };
  for (const config::IAPTemplate& row : gameConfig->IAPTemplates) add(ToIAPPurchaseData(row));
  for (const Ptr<IAPPurchaseData>& offered : purchasingSystemV2->GetAllPossibleIAPPurchaseDataForSession())
    if (offered && add(offered)) Logger::LogCh(kPurchasingChannel, "Registering iapPurchaseData with id:", offered->id);
    else if (offered)
      Logger::LogCh(
          kPurchasingChannel, "Didn't register iapPurchaseData", offered->id, "as already added. This is probably bad");
  for (const vantor::model::PlayerPurchasingItemTO& begun : userPurchasing->GetItems())
    if (add(begun.Purchase)) Logger::LogCh(kPurchasingChannel, "Registering pending purchase, id:", begun.Purchase->id);
  return products = New<payments::GameProductsConfig>(std::move(all));
}

std::string VantorGamePayments::GetClide() const { return basicInfo->Clide(); }

IAPProduct* VantorGamePayments::FindIAPPurchaseData(const std::string& productId) {
  return static_cast<IAPProduct*>(GetGameProducts()->Get(productId));
}

std::string VantorGamePayments::GetLocalisedPrice(const std::string& productId) {
  const IAPProduct* product = FindIAPPurchaseData(productId);
  return product && product->SkuDetails ? product->SkuDetails->LocalisedPrice : "";
}

}  // namespace lumaro
