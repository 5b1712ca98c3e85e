#pragma once
#include "logic/platform/Commands.h"
#include "logic/shop/offers/ShopOffer.h"

namespace lumaro::logic {

class BeatmapFilterSystem;
class UserBeatmaps;
class UserPurchasingV2;
class VantorTime;
class VexorPlayerData;

class ThemedBoxShopItem final : public ShopOffer {
 public:
  using ShopOffer::ShopOffer;
  Ptr<config::ShopThemedBoxTemplate> Template;
};

// Sells a few boxes for some time. Each box contains songs of one theme. A box is available until the round ends, or
// until the player owns all of its songs.
class ThemedBoxesShopSystem final : public BaseSubProfile<model::ThemedBoxProfileTO>, public IShopSubSystem {
 public:
  using Box = config::ShopThemedBoxTemplate;
  using Beatmaps = std::vector<config::BeatmapTemplate*>;
  using Items = std::vector<Ref<ThemedBoxShopItem>>;
  const Items& GetShopItemsNow();
  Ref<ThemedBoxShopItem> FindBuyableBoxForBeatmap(const config::BeatmapTemplate& beatmap);
  Beatmaps GetAllBeatmapsInBundle(const Box& box) const;
  Beatmaps GetEligibleBeatmapsInBundle(const Box& box) const;  // the songs that the player can still win
  void InvalidateCache() { itemsNow.reset(); }

  void Cmd_OnSessionStarted() override { Cmd_UpdateSystem(); }
  void Cmd_OnSongUnlocked(config::BeatmapTemplate&) override { InvalidateCache(); }

  bool NeedsToUpdateSystem() override;
  void Cmd_UpdateSystem() override;
  void PopulateShopItemsInto(std::vector<Ref<IShopItem>>& shopItems) override;
  std::optional<DateTime> GetTimeToRefreshShopItemList() override;

 private:
  const config::ShopThemeBoxSettings* Settings() const;
  std::int64_t GetRotationCycleNow() const;
  bool HasEnoughSongsToGiveFrom(const Box& box) const;
  Items GenerateShopItemsForRotationCycle(std::int64_t rotationCycle);
  std::vector<std::uint32_t> BoxesNow();

  Inject<BeatmapFilterSystem> filters;
  Inject<DiContainer> container;
  Inject<FeatureFlags> featureFlags;
  Inject<GameConfig> gameConfig;
  Inject<Requirements> requirements;
  Inject<UserBeatmaps> beatmaps;
  Inject<UserPurchasingV2> purchases;
  Inject<VantorTime> time;
  Inject<VexorPlayerData> playerData;
  std::optional<Items> itemsNow;
  std::int64_t cycleOfItems = 0;
  int songsWhenMade = 0;
  Beatmaps reservedWhenMade;
};

}  // namespace lumaro::logic
