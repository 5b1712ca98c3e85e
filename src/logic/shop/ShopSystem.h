#pragma once
#include "logic/rewards/transactions/Transaction.h"
#include "logic/shop/UserShopItems.h"

namespace lumaro::logic {

class BeatmapPickerSystem;
class CampaignSongsSystem;
class FeatureFlags;
class FrontendStateData;
class IVexorTime;
class GachaBoxSystem;
class IRewardSystem;
class LegacyShopSystemRoosters;
class LikedBeatmapsSystem;
class Requirements;
class UnlockSongProcess;
class UserBeatmaps;
class UserRandoms;
class UserShopIAPState;
class UserStarMilestones;
class VexorPlayerData;

struct ShopSystemItemsUpdatedEvent {
  std::vector<Ref<LegacyShopItem>> ItemsAdded, ItemsRemoved;
};

// One shelf of the shop, which is a group of items.
struct ShopItemList {
  Ptr<config::ShopItemCollection> Collection;
  std::vector<Ref<LegacyShopItem>> LegacyItems;
};

// The offers of the shop's table: which items this player can buy now, and what happens when one is bought.
class ShopSystem final : public Object {
 public:
  using Template = config::ShopItemTemplate;
  using Item = model::ShopItemTO;
  using Items = std::vector<Ref<LegacyShopItem>>;

  const Items& GetCurrentShopItems();
  const std::vector<ShopItemList>& GetCurrentShopItemAsCollection();
  LegacyShopItem* GetShopItemForTemplate(const Template* row);
  // The shelf that contains the item.
  const config::ShopItemCollection* FindShopItemInItemList(const Template& row) const;
  DateTime GetShowEndTime(const Template& row) const;
  DateTime GetNextDailyStart(const Template& row) const;
  // The time when the offers change next.
  std::optional<DateTime> GetNextNewShopItemDisplayTime() const { return nextChange; }
  // A purchase that was paid while the item was available can be completed.
  bool CanPurchaseItemTemplate(const Template* row, DateTime timeNow, bool isIapAndPurchasingNow);
  // The box must contain enough new songs for its price.
  bool CheckGachaboxForValidAmountOwned(const model::GachaBoxRewardTO& reward) const;
  // The items to which the home screen points: new ones, and those that end soon.
  Items GetShopItemsWithAlertsToShow();

  // ---- Call these only while a command runs
  bool disableShopRefreshForInitialisation = false;
  void Cmd_RefreshShop(DateTime timeNow);
  void Cmd_TakeChangedRewards();  // if the rows give something else than when the items appeared
  void Cmd_RefreshShopNow();      // uses the command's time
  // Called after songs were won or reserved. Refreshes the shop if an offered item contains only owned songs.
  void Cmd_RefreshShopItemsIfRequired();
  // The item contains a wish-list box, and the wish list is too short.
  bool NeedsMoreWishes(const LegacyShopItem& item) const;
  bool Cmd_PurchaseItem(const LegacyShopItem& item, Transaction& transaction, DateTime timeOfPurchase,
                        bool isIAPExpiredOrRemoved);
  void Cmd_OnPendingIAPStateChanged();

 private:
  DateTime Adjusted(DateTime time) const;

  void Refresh(DateTime timeNow, const Items& listedBefore);
  std::vector<Template*> RotatingItems() const;
  std::optional<DateTime> GetShowTimeInRequirements(const Template& row) const;
  std::optional<DateTime> GetHideTimeInRequirements(const Template& row) const;
  bool CanBeShown(const Template* row, DateTime timeNow, bool isIapAndPurchasingNow = false) const;
  void RemoveOldItems(DateTime timeNow, const std::vector<Template*>& rotating);
  void AddItem(Template& row);
  Ptr<model::BaseRewardCollectionTO> PreCalculateRewards(const Template& row) const;
  bool TestRewardsValid(const Item& item) const;
  void Cmd_RefreshItemIfRequired(Item& item);
  void RefreshBox(Item& item, const model::GachaBoxRewardTO& reward, bool drawIfEmpty);
  void RefreshFeaturedSong(Item& item, model::FeaturedSongRewardTO& reward);
  std::vector<Item*> Records() const;
  void OpenBoughtBox(const LegacyShopItem& item, Transaction& transaction);
  void MakeLists(DateTime timeNow);
  void Cmd_RegenerateShopItemList(DateTime timeNow);
  Items ConvertToShopItems(const std::vector<Item*>& records, DateTime timeNow) const;
  std::vector<ShopItemList> ConvertToShopItemCollection(DateTime timeNow) const;
  void CalculateNextChange(DateTime timeNow, const std::vector<Template*>& rotating);
  void TryPopulateAnalytics(const Item& item, const char* eventName) const;

  Inject<BeatmapPickerSystem> picker;
  Inject<config::ShopSettings> settings;
  Inject<CampaignSongsSystem> campaignSongs;
  Inject<DiContainer> container;
  Inject<FeatureFlags> featureFlags;
  Inject<FrontendStateData> frontend;
  Inject<GachaBoxSystem> gachaBoxes;
  Inject<GameConfig> gameConfig;
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorAnalytics> analytics;
  Inject<IVexorEventDispatcher> events;
  Inject<IVexorTime> time;
  Inject<LegacyShopSystemRoosters> roosters;
  Inject<LikedBeatmapsSystem> likedBeatmaps;
  Inject<Requirements> requirements;
  Inject<UnlockSongProcess> unlockSong;
  Inject<UserBeatmaps> beatmaps;
  Inject<UserDebugData> debugData;
  Inject<UserRandoms> randoms;
  Inject<UserShopIAPState> pendingPurchases;
  Inject<UserShopItems> shopItems;
  Inject<UserStarMilestones> starMilestones;
  Inject<VexorPlayerData> playerData;

  std::optional<Items> currentShopItems;
  std::vector<ShopItemList> currentShopItemList;
  std::optional<DateTime> nextChange;
};

}  // namespace lumaro::logic
