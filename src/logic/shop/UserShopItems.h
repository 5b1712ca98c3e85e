#pragma once
#include "logic/profile/BaseSubProfile.h"
#include "logic/shop/ShopItem.h"
#include "model/vantor.model/shop.h"

namespace lumaro::logic {

// The items that the shop offers this player, with their rewards from the time when each offer started.
class UserShopItems final : public Object {
 public:
  using Item = model::ShopItemTO;
  void OnInjected() override { data = EnsureRecord(profileTO->shopItems, profileTO->Root()); }

  List<Item>& GetItems() const { return data->shopItems; }
  Item* GetItem(const config::ShopItemTemplate* row) const;
  bool CanPurchaseItem(const config::ShopItemTemplate* row) const;  // it is offered, and was not bought too often
  std::vector<config::BeatmapTemplate*> PreviouslyFeaturedSongs() const { return data->previouslyFeaturedSongs(); }

  // A paid item always counts.
  bool Cmd_PurchasedItem(const config::ShopItemTemplate& row, DateTime when, bool isIapExpiredOrRemoved);
  void Cmd_ClearShopItemsDueToLocalisedCampaignChange() { data->shopItems.Clear(); }
  void AddPreviouslyFeaturedSong(std::uint32_t beatmap);

 private:
  Inject<GameConfig> gameConfig;
  Inject<MyProfileTO> profileTO;
  Inject<UserDebugData> debugData;
  Ptr<model::ShopItemsTO> data;
};

}  // namespace lumaro::logic
