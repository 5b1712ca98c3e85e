#pragma once
#include "game/frontend/shop/buying/PurchaseResultV2.h"
#include "game/frontend/shop/items/BaseShopItemElement.h"
#include "model/assets.fwd.h"

namespace lumaro::logic {
class FeaturedSongSystem;
class ThemedBoxesShopSystem;
class UserBeatmaps;
}  // namespace lumaro::logic

namespace lumaro {

// One song that is offered to this player for a limited time. State: "song owned".
class ShopItemElement_FeaturedSong final : public BaseShopItemElement {
 public:
  using Authored = Fields<BaseShopItemElement>;

 private:
  void Refresh() override;
  assets::EngineAsset* DetailsDialog() const override;
  bool CanOpenDetailsNow() const override;

  Inject<logic::FeaturedSongSystem> featuredSongSystem;
  Inject<logic::UserBeatmaps> userBeatmaps;
};

// A box with songs of one theme. It opens directly after the purchase.
class ShopItemElement_ThemedBox final : public BaseShopItemElement {
 public:
  using Authored = Fields<BaseShopItemElement>;

 private:
  void Refresh() override;
  Task<PurchaseResultV2> Buy() override;
  assets::EngineAsset* DetailsDialog() const override;

  Inject<logic::ThemedBoxesShopSystem> themedBoxesSystem;
};

}  // namespace lumaro
