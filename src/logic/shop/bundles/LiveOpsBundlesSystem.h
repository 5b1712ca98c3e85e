#pragma once
#include "logic/shop/bundles/LiveOpsBundleUtils.h"
#include "logic/shop/offers/ShopOffer.h"
#include "model/config/promos.h"
#include "model/vantor.commands/cheats.fwd.h"

namespace lumaro::logic {

class BeatmapPickerSystem;
class CampaignSongsSystem;
class CardGachaBoxSystem;

class GachaBoxSystem;
class Requirements;
class ShopOwnedSongRefundsSystem;
class UserBeatmaps;
class VantorTime;
class VexorPlayerData;

// An offer for a limited time. The content of a dynamic bundle depends on the songs that the player lacks. It has one
// offer for each of its data sets, and only one of them fits the player.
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

// The live-ops bundles: which of them the player can buy now, and their content. LiveOpsBundlesSystem.cpp contains the
// lists and the profile, LiveOpsBundleContents.cpp the rewards, and LiveOpsBundlePurchasing.cpp the purchase.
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
    Invalid_NullTemplate = 1,
    Invalid_AlreadyPurchased = 2,
    Invalid_TimeInvalid = 3,
    Invalid_InvalidABGroup = 4,
    Invalid_RequirementFail = 5,
    Invalid_NotEnoughBeatmapsRemainingInBox = 6,
    Invalid_Null = 7,
    Invalid_NotBeingTracked = 8,
    Invalid_FeatureFlagIsOff = 9,
    Invalid_NotEnoughCasesForCardsGiven = 10,
    Invalid_DynamicGachaBoxDataSetNotApplicable = 11,
    Invalid_DynamicGachaBoxDataAnotherInProgress = 12,
    Invalid_CannotGiveMerch = 13,
  };
  // In each list, the offers outside groups come first. The lists are copies, because a purchase rebuilds them.
  Items ShopItemsList();                                  // the offers that the shop shows now
  Items AllCMSBundles() { return Offers().cms; }          // valid and invalid ones
  Items AllValidatedBundles() { return Offers().valid; }  // at any time
  void InvalidateCache();

  CanPurchaseBundleResultType CanPurchaseBundle(const Item* item);
  CanPurchaseBundleResultType CanPurchaseBundle(const Item& item) { return CanPurchaseBundle(&item); }
  CanPurchaseBundleResultType CanPurchaseBundle(const Payload& payload);
  bool IsPurchaseInProgress(const Item& item) const { return item.IsPurchaseInProgress(); }
  Ref<Item> FindBuyableBundleForBeatmap(const config::BeatmapTemplate& beatmap);

  Ptr<model::BaseRewardCollectionTO> GetRewards(const Item& item, RewardSource source);
  // Returns the same box for a player and a bundle until the player's songs change. It uses no seed of the profile.
  Ptr<model::GachaBoxTO> GenerateGachaBoxFromGachaBox(
      std::uint32_t baseTemplateId, config::GachaBoxTemplate* gachaBoxTemplate, int index);
  // Gives a bundle without a purchase. Without a transaction, it creates one.
  PurchasingSystemV2::PurchaseCompleteData RewardLiveOpsBundle(
      const Item& item, Transaction* transactionToUse, bool completeTransaction, RewardSource source);

  // The rewards of a pending store purchase. The lists are null if the offer is not being bought.
  using Beatmaps = std::vector<config::BeatmapTemplate*>;
  bool TryGetBeatmapsAreOptionsFromTrackedPurchase(const Item& item) const;
  std::optional<Beatmaps> TryGetBeatmapsFromTrackedPurchase(const Item& item) const;
  std::optional<Beatmaps> TryGetBeatmapPoolFromTrackedPurchase(const Item& item) const;
  int TryGetTotalCurrencyFromTrackedPurchase(
      const Item& item, const config::CurrencyDefinition* currency, int failedValue) const;

  bool HasAlreadyBought(const Bundle& bundle);
  bool IsForcedShown(const Bundle& bundle);  // set by a tester
  void Cmd_SetForcedShown(const Bundle& bundle, bool forceShow);
  static Ptr<commands::Cheat_VexorAudit> CreateSetForcedShownCheatAudit(const Bundle& bundle, bool forceShow);

  // For the shop
  void Cmd_OnSessionStarted() override;
  void Cmd_OnSongUnlocked(config::BeatmapTemplate&) override { InvalidateCache(); }
  void Cmd_OnIAP(config::ShopItemTemplate&) override;
  void Cmd_OnNewVenueReached() override { InvalidateCache(); }
  void Cmd_RefreshAfterSongAllocation() override { InvalidateCache(); }
  bool NeedsToUpdateSystem() override;
  void Cmd_UpdateSystem() override;  // stores what is shown, and reports new and removed offers
  void PopulateShopItemsInto(std::vector<Ref<IShopItem>>& shopItems) override;
  std::optional<DateTime> GetTimeToRefreshShopItemList() override;
  ShopAlertResult FindAlertToShowNow() override;

  // For purchases
  Ptr<model::BaseRewardCollectionTO> GetRewards(const Payload& payload) override;
  config::BaseSkuMapping* GetSkuMapping(const Payload& payload) override;
  std::string WhyNot(const Payload& payload) override;
  bool CanGiveLate(const Payload& payload) override { return FindItem(Offers().cms, payload) != nullptr; }
  bool FinalCanPurchase(const Payload& payload) override;
  void OnPurchaseComplete(const Payload& payload) override;
  std::vector<Ptr<model::IAPPurchaseData>> GetAllPossibleIAPPurchaseDataForSession() override;
  void Cmd_EnsureAllocatedBeatmapsValid() override { InvalidateCache(); }
  void SendFailedToRecoverPurchaseAudit(const Payload& payload) override;

 private:
  struct Lists {
    Items cms, valid;
  };
  const Lists& Offers();
  const std::vector<Bundle*>& ValidBundles();
  Items GenerateBundleShopItems(Bundle& bundle) const;
  Ref<Item> MakeItem(Bundle& bundle, config::LiveOpsDynamicGachaBundleDataSet* dataSet, int index) const;
  void GenerateCachedShopItemList();
  void CalculateSoonestBundleChange();
  LiveOpsBundleUtils::Slot SlotOf(const Bundle& bundle) const;
  void StoreSlotOfPurchase(const Bundle& bundle, DateTime end);
  bool IsSlotOfPurchaseOver(const Bundle& bundle);
  static Ref<Item> FindItem(const Items& offers, const Payload& payload);  // null if the offer has changed or is gone
  const model::PlayerPurchasingItemTO* FindTrackedPurchase(const Item& item) const;
  void OnPurchaseComplete(const Bundle* bundle);
  DateTime FindStartOfPurchase(const Bundle& bundle);  // for a payment in the store, when the player began it

  RewardTemplates GetRewardTemplates(const Bundle& bundle,
                                     const config::LiveOpsDynamicGachaBundleDataSet* dataSet) const;
  bool HasNewSongs(const Item& item);
  bool HasUsefulCards(const Bundle& bundle);
  bool HasNewCosmetics(const Bundle& bundle);
  bool IsDataSetApplicable(const Item& item);

  Inject<BeatmapPickerSystem> picker;
  Inject<CampaignSongsSystem> campaignSongs;
  Inject<CardGachaBoxSystem> cardBoxes;
  Inject<config::LiveOpsBundleSettings> settings;
  Inject<DiContainer> container;
  Inject<FeatureFlags> featureFlags;
  Inject<GachaBoxSystem> gachaBoxes;
  Inject<GameConfig> gameConfig;
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorAnalytics> analytics;
  Inject<IVexorEventDispatcher> events;
  Inject<LiveOpsBundleConfig> bundleConfig;
  Inject<PurchasingSystemV2> purchasing;
  Inject<Requirements> requirements;
  Inject<ShopOwnedSongRefundsSystem> refunds;
  Inject<ShopSubSystemRoosters> alerts;
  Inject<UserBeatmaps> beatmaps;
  Inject<UserPurchasingV2> purchases;
  Inject<VantorTime> time;
  Inject<VexorPlayerData> playerData;
  std::optional<std::vector<Bundle*>> validBundles;  // determined once in a session
  std::optional<Lists> offers;
  std::optional<Items> shown;
  std::optional<DateTime> soonestBundleChange;
  // By bundle and reward index. They are kept for one command, so they are as new as those of the server.
  std::map<std::pair<std::uint32_t, int>, Ptr<model::GachaBoxTO>> cachedGachaBoxes;
  int saveCountOfCachedBoxes = 0;
};

}  // namespace lumaro::logic
