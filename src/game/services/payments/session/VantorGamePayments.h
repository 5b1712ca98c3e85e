#pragma once
#include "game/services/payments/Products.h"
#include "logic/RuleRecords.h"
#include "model/vantor.model/purchases.fwd.h"

namespace lumaro::logic {
class PurchasingSystemV2;
class UserBasicInfo;
class UserPurchasingV2;
}  // namespace lumaro::logic

namespace lumaro {

using vantor::model::IAPPurchaseData;

// A product of the game for the payment system.
class IAPProduct final : public payments::IGameProduct {
 public:
  explicit IAPProduct(Ptr<IAPPurchaseData> data);
  ~IAPProduct() override;
  std::string GameProductId() const override;
  payments::SkuType Type() const override;
  std::string PlayStoreSkuId() const override;
  std::string AppStoreSkuId() const override;
  int USDReportingCents() const override;

  const Ptr<IAPPurchaseData> Data;
};

// All products that this session can sell for real money: those of the configuration, those of the offers, and those
// whose purchase the player has started earlier, even if the offer has ended.
class VantorGamePayments final : public Object, public payments::IGamePayments {
 public:
  Ref<payments::GameProductsConfig> GetGameProducts() override;
  std::string GetClide() const override;

  // For products of the configuration, the id is that of their row.
  IAPProduct* FindIAPPurchaseData(const std::string& productId);
  std::string GetLocalisedPrice(const std::string& productId);  // empty until the store has answered

 private:
  Inject<config::GameConfig> gameConfig;
  Inject<logic::PurchasingSystemV2> purchasingSystemV2;
  Inject<logic::UserBasicInfo> basicInfo;
  Inject<logic::UserPurchasingV2> userPurchasing;
  Ref<payments::GameProductsConfig> products;
};

}  // namespace lumaro
