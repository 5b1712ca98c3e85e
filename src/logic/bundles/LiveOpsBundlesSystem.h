#pragma once
#include "logic/bundles/LiveOpsBundleUtils.h"
#include "logic/offers/ShopOffer.h"
#include "model/config/promos.h"

namespace lumaro::logic {

class BeatmapPickerSystem;
class CampaignSongsSystem;
class CardGachaBoxSystem;
class CasesSystem;
class GachaBoxSystem;
class Requirements;
class ShopOwnedSongRefundsSystem;
class UserBeatmaps;
class VantorTime;
class VexorPlayerData;

// An offer for a limited time. A bundle whose content depends on what the player lacks makes an offer for each of its
// data sets, of which one fits.
class LiveOpsBundleShopItem final : public ShopOffer {
 public:
  using ShopOffer::ShopOffer;
  Ptr<BaseLiveOpsBundleTemplate> Template;
  Ptr<config::LiveOpsDynamicGachaBundleDataSet> DynamicGachaBundleDataSet;
  bool IsRoostered = false;
  bool RoosteringEnabled() const override { return IsRoostered; }
  Ptr<assets::EngineAsset> ShopDetailsDialogPrefab, HomeScreenFullDialogPrefab;
};

struct PurchaseFailedToRecoverEvent {
  std::uint32_t LiveOpsBundleId = 0;
  std::string LiveOpsBundleIdLabel, IAPSkuId;
  RewardTemplates Rewards;
  Ptr<config::LiveOpsDynamicGachaBundleDataSet> DynamicGachaBundleDataSet;
};

// Which bundles this player may buy now, and what is in them. The same for the phone and the server.
class LiveOpsBundlesSystem final
    : public BaseSubProfile<model::LiveOpsBundlesProfileTO>,
      public IShopSubSystem,
      public IPurchasingSubsystem {
 public:
  using Bundle = BaseLiveOpsBundleTemplate;
  using Item = LiveOpsBundleShopItem;
  using Items = std::vector<Ref<Item>>;
  enum class CanPurchaseBundleResultType {
    CanPurchase = 0,
    Invalid_AlreadyPurchased = 2,
    Invalid_TimeInvalid = 3,
    Invalid_InvalidABGroup = 4,
    Invalid_RequirementFail = 5,
    Invalid_NotEnoughBeatmapsRemainingInBox = 6,
    Invalid_NotBeingTracked = 8,
    Invalid_FeatureFlagIsOff = 9,
    Invalid_NotEnoughCasesForCardsGiven = 10,
    Invalid_DynamicGachaBoxDataSetNotApplicable = 11,
    Invalid_DynamicGachaBoxDataAnotherInProgress = 12,
    Invalid_CannotGiveMerch = 13,
  };
  const Items& ShopItemsList() { return Offers().shown; }
  const Items& AllValidatedBundles() { return Offers().all; }  // whether or not it is their time
  CanPurchaseBundleResultType CanPurchaseBundle(const Item& item);
  bool IsPurchaseInProgress(const Item& item) const;
  Ref<Item> FindBuyableBundleForBeatmap(const config::BeatmapTemplate& beatmap);
  Ptr<model::BaseRewardCollectionTO> GetRewards(const Item& item, RewardSource source);
  void InvalidateCache() { offers.reset(); }

  bool HasAlreadyBought(const Bundle& bundle);
  bool IsForcedShown(const Bundle& bundle);  // by a tester
  void Cmd_SetForcedShown(const Bundle& bundle, bool forceShow);
  // one that is given, not bought
  bool Cmd_RewardLiveOpsBundle(const Bundle& bundle, Transaction& transaction, TransactionStep* parentStep,
                               RewardSource source);

  // The shop
  void Cmd_OnSessionStarted() override;
  void Cmd_OnSongUnlocked(config::BeatmapTemplate&) override { InvalidateCache(); }
  void Cmd_OnIAP(config::ShopItemTemplate&) override { InvalidateCache(); }
  void Cmd_OnNewVenueReached() override { InvalidateCache(); }
  void Cmd_RefreshAfterSongAllocation() override { InvalidateCache(); }
  bool NeedsToUpdateSystem() override;
  void Cmd_UpdateSystem() override;  // remembers what is shown, and tells of what came and went
  void PopulateShopItemsInto(std::vector<Ref<IShopItem>>& shopItems) override {
    shopItems.insert(shopItems.end(), ShopItemsList().begin(), ShopItemsList().end());
  }
  std::optional<DateTime> GetTimeToRefreshShopItemList() override { return Offers().nextChange; }
  ShopAlertResult FindAlertToShowNow() override;

  // Purchases
  Ptr<model::BaseRewardCollectionTO> GetRewards(const Payload& payload) override;
  config::BaseSkuMapping* GetSkuMapping(const Payload& payload) override;
  std::string WhyNot(const Payload& payload) override;
  bool FinalCanPurchase(const Payload& payload) override;
  void OnPurchaseComplete(const Payload& payload) override;
  std::vector<Ptr<model::IAPPurchaseData>> GetAllPossibleIAPPurchaseDataForSession() override;
  void Cmd_EnsureAllocatedBeatmapsValid() override { InvalidateCache(); }
  void SendFailedToRecoverPurchaseAudit(const Payload& payload) override;

 private:
  struct Lists {
    Items all, shown;
    std::optional<DateTime> nextChange;
  };
  const Lists& Offers();
  const std::vector<Bundle*>& ValidBundles();
  Ref<Item> MakeItem(Bundle& bundle, config::LiveOpsDynamicGachaBundleDataSet* dataSet, int index) const;
  // the offer that the payload describes; none when it has changed
  Ref<Item> FindItem(const Payload& payload);
  void SetAsBought(const Bundle& bundle);

  RewardTemplates GetRewardTemplates(const Bundle& bundle,
                                     const config::LiveOpsDynamicGachaBundleDataSet* dataSet) const;
  Ptr<model::BaseRewardTO> CreateReward(const Bundle& bundle, config::BaseRewardTemplate& reward,
                                        const config::LiveOpsDynamicGachaBundleDataSet* dataSet);
  Ptr<model::GachaBoxTO> GenerateGachaBox(const Bundle& bundle, config::GachaBoxTemplate& box);
  bool HasNewSongs(const Item& item);
  bool HasUsefulCards(const Bundle& bundle);
  bool HasNewCosmetics(const Bundle& bundle);
  bool IsDataSetApplicable(const Item& item);

  Inject<BeatmapPickerSystem> picker;
  Inject<CampaignSongsSystem> campaignSongs;
  Inject<CardGachaBoxSystem> cardBoxes;
  Inject<CasesSystem> cases;
  Inject<FeatureFlags> featureFlags;
  Inject<GachaBoxSystem> gachaBoxes;
  Inject<GameConfig> gameConfig;
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorAnalytics> analytics;
  Inject<IVexorEventDispatcher> events;
  Inject<LiveOpsBundleConfig> bundleConfig;
  Inject<Requirements> requirements;
  Inject<ShopOwnedSongRefundsSystem> refunds;
  Inject<ShopSubSystemRoosters> alerts;
  Inject<UserBeatmaps> beatmaps;
  Inject<UserPurchasingV2> purchases;
  Inject<VantorTime> time;
  Inject<VexorPlayerData> playerData;
  std::optional<std::vector<Bundle*>> validBundles;  // judged once in a session
  std::optional<Lists> offers;
};

}  // namespace lumaro::logic
