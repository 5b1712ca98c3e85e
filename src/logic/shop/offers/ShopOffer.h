#pragma once
#include "logic/shop/ShopSubSystems.h"
#include "logic/shop/purchases/PurchasingSystemV2.h"

namespace lumaro::logic {

// Base class of offers whose values are fixed when they are created. The rules' container creates them.
class ShopOffer : public IShopItem {
 public:
  struct Place {
    config::ShopCategoryTemplate* Category = nullptr;
    int Ordering = 0;
    assets::EngineAsset* Prefab = nullptr;
  };
  ShopOffer(std::string uniqueShopId, std::optional<DateTime> expiryTime, Place place)
      : uniqueShopId(std::move(uniqueShopId)), expiryTime(expiryTime), place(place) {}

  config::ShopCategoryTemplate* Category() const override { return place.Category; }
  int CategoryOrdering() const override { return place.Ordering; }
  assets::EngineAsset* ShopItemPrefab() const override { return place.Prefab; }
  std::optional<DateTime> ExpiryTime() const override { return expiryTime; }
  std::string UniqueShopId() const override { return uniqueShopId; }
  ShopPurchaseDataWrapper PurchaseDataWrapper() override { return purchase; }

  // Sets the purchase of this offer. `product` is its name in the store and in analytics.
  void SellFor(const config::BaseSkuMapping* price, Ptr<model::BasePurchaseDataPayload> payload, RewardSource source,
               const std::string& product);
  bool Sells(const model::BasePurchaseDataPayload& payload) const;  // a changed client might request more
  const model::IAPPurchaseData* StorePurchase() const { return purchase.IAPPurchaseData.get(); }
  bool IsPurchaseInProgress() const;  // in the store; always false for a price in game currency
  void SetCategoryOrdering(int ordering) { place.Ordering = ordering; }

 private:
  std::string uniqueShopId;
  std::optional<DateTime> expiryTime;
  Place place;
  ShopPurchaseDataWrapper purchase;
  Inject<UserPurchasingV2> purchases;
};

using RewardTemplates = std::vector<Ptr<config::BaseRewardTemplate>>;
Ptr<model::BaseRewardCollectionTO> MakePurchaseRewards(
    DrovikRoot& root, const RewardTemplates& rewards, RewardSource source = {});

// Returns the end of an offer, which may be earlier than that of its event, but never later.
inline DateTime EndOfOffer(DateTime end, TimeSpan earlier) { return earlier > TimeSpan() ? end - earlier : end; }

}  // namespace lumaro::logic
