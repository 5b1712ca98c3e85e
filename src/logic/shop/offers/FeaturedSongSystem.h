/*
 * Declares the shop item for a single song and the system that changes it over time. The profile
 * stores the number of a rotation cycle, and comparing it with the number for the current time
 * tells whether the offer must be updated. The same system puts the item on the shop's list, and
 * answers from a purchase's payload what it gives, what it costs and why it is refused.
 */
#pragma once
#include "logic/shop/offers/ShopOffer.h"
#include "model/assets.h"

namespace lumaro::logic {

class BeatmapPickerSystem;
class CampaignSongsSystem;
class VantorTime;
class VexorPlayerData;

class FeaturedSongShopItem final : public ShopOffer {
 public:
  using ShopOffer::ShopOffer;
  Ptr<config::BeatmapTemplate> Beatmap;

  model::CurrencyAmountTO* GameCurrencyCost() const;  // null if it is sold for real money
  assets::EngineAsset* ShopDetailsDialogPrefab() const { return settings->itemDetailsPrefab(); }
  const List<model::BaseRewardTO>& ExtraRewards() const { return settings->extraRewards; }

 private:
  Inject<config::ShopFeaturedSongSettings> settings;
};

// Offers one song for some time. It is selected for each player, and comes with presents.
class FeaturedSongSystem final
    : public BaseSubProfile<model::FeaturedSongProfileTO>,
      public IShopSubSystem,
      public IPurchasingSubsystem {
 public:
  static constexpr const char* ShopPurchaseId = "featured-song";
  Ref<FeaturedSongShopItem> GetActiveShopItem();  // null while a payment is pending

  void Cmd_OnSessionStarted() override;
  // Any difference asks for an update, not only a later cycle. With 4 stored it is false while the
  // clock gives 4, and true for 5 but also for 3.
  bool NeedsToUpdateSystem() override { return Data().cycle != GetRotationCycleNow(); }
  void Cmd_UpdateSystem() override;
  void PopulateShopItemsInto(std::vector<Ref<IShopItem>>& shopItems) override;
  std::optional<DateTime> GetTimeToRefreshShopItemList() override;

  // Returns null if the offered song has changed.
  Ptr<model::BaseRewardCollectionTO> GetRewards(const Payload& payload) override;
  // The payload is ignored, so the price is the one in the current settings, whichever song the
  // payload is for. Without settings the result is null, and callers must handle that.
  config::BaseSkuMapping* GetSkuMapping(const Payload&) override {
    return Settings() ? Settings()->pricePoint() : nullptr;
  }
  std::string WhyNot(const Payload& payload) override;
  std::vector<Ptr<model::IAPPurchaseData>> GetAllPossibleIAPPurchaseDataForSession() override;
  void Cmd_EnsureAllocatedBeatmapsValid() override;

 private:
  const config::ShopFeaturedSongSettings* Settings() const;
  bool IsOn() const;
  std::int64_t GetRotationCycleNow() const;
  config::BeatmapTemplate* PickBeatmapForRotationCycle(std::int64_t rotationCycle);
  Ref<FeaturedSongShopItem> CreateItem(config::BeatmapTemplate* song, const std::string& id);

  Inject<BeatmapPickerSystem> picker;
  Inject<CampaignSongsSystem> campaignSongs;
  Inject<DiContainer> container;
  Inject<FeatureFlags> featureFlags;
  Inject<GameConfig> gameConfig;
  Inject<UserPurchasingV2> purchases;
  Inject<VantorTime> time;
  Inject<VexorPlayerData> playerData;
};

}  // namespace lumaro::logic
