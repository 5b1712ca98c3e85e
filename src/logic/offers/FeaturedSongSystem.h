#pragma once
#include "logic/offers/ShopOffer.h"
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

  model::CurrencyAmountTO* GameCurrencyCost() const;  // none for a price in the store
  assets::EngineAsset* ShopDetailsDialogPrefab() const { return settings->itemDetailsPrefab(); }
  const List<model::BaseRewardTO>& ExtraRewards() const { return settings->extraRewards; }

 private:
  Inject<config::ShopFeaturedSongSettings> settings;
};

// One song for a while, chosen for this player, with presents beside it.
class FeaturedSongSystem final
    : public BaseSubProfile<model::FeaturedSongProfileTO>,
      public IShopSubSystem,
      public IPurchasingSubsystem {
 public:
  static constexpr const char* ShopPurchaseId = "featured-song";
  Ref<FeaturedSongShopItem> GetActiveShopItem();  // none while it is being paid for

  void Cmd_OnSessionStarted() override;
  bool NeedsToUpdateSystem() override { return Data().cycle != GetRotationCycleNow(); }
  void Cmd_UpdateSystem() override;
  void PopulateShopItemsInto(std::vector<Ref<IShopItem>>& shopItems) override;
  std::optional<DateTime> GetTimeToRefreshShopItemList() override;

  // empty when another song has come since
  Ptr<model::BaseRewardCollectionTO> GetRewards(const Payload& payload) override;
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
