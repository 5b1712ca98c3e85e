#pragma once
#include "logic/profile/BaseSubProfile.h"
#include "logic/shop/ShopItem.h"

namespace lumaro::logic {

// What the shop offers this player, with the rewards as they were when the offer came.
class UserShopItems final : public Object {
 public:
  using Item = model::ShopItemTO;
  void OnInjected() override { data = EnsureRecord(profileTO->shopItems, profileTO->Root()); }

  List<Item>& GetItems() const { return data->shopItems; }
  Item* GetItem(const config::ShopItemTemplate* row) const;
  bool CanPurchaseItem(const config::ShopItemTemplate* row) const;  // it is on offer, and not bought too often
  std::vector<config::BeatmapTemplate*> PreviouslyFeaturedSongs() const { return data->previouslyFeaturedSongs(); }

  // a paid one always counts
  bool Cmd_PurchasedItem(const config::ShopItemTemplate& row, DateTime when, bool isIapExpiredOrRemoved);
  void Cmd_ClearShopItemsDueToLocalisedCampaignChange() { data->shopItems.Clear(); }
  void AddPreviouslyFeaturedSong(std::uint32_t beatmap);
  void ClearFeaturedSongsHistoryOfNullReferences();

 private:
  Inject<GameConfig> gameConfig;
  Inject<MyProfileTO> profileTO;
  Inject<UserDebugData> debugData;
  Ptr<model::ShopItemsTO> data;
};

}  // namespace lumaro::logic
