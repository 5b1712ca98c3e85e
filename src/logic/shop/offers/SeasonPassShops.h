#pragma once
#include "logic/seasons/UserSeasons.h"
#include "logic/shop/offers/ShopOffer.h"
#include "model/config/milestones.h"

namespace lumaro::logic {

struct PremiumSeasonPassShopSystem_PurchaseFailedToRecoverEvent {
  std::uint32_t SeasonId = 0;
  Ptr<LiveOpsSeasonTemplate> NullableSeasonTemplate;
};

class PremiumSeasonPassShopItem final : public ShopOffer {
 public:
  using ShopOffer::ShopOffer;
  Ptr<LiveOpsSeasonTemplate> Season;
  Ptr<config::TourPassBoosterTemplate> Booster;  // null: only the pass
};

// Sells the pass of the current season, until the player has it or is paying for another one.
class BaseSeasonPassShop : public Object, public IShopSubSystem, public IPurchasingSubsystem {
 public:
  using Item = PremiumSeasonPassShopItem;
  const std::vector<Ref<Item>>& AllItems();  // of all seasons, because the store must know them
  std::optional<DateTime> GetTimeToRefreshShopItemList() override;

  std::string WhyNot(const Payload& payload) override;
  bool CanGiveLate(const Payload& payload) override;
  bool FinalCanPurchase(const Payload&) override { return CanBuyPass(); }
  std::vector<Ptr<model::IAPPurchaseData>> GetAllPossibleIAPPurchaseDataForSession() override;

 protected:
  virtual void AddItemsOf(LiveOpsSeasonTemplate& season) = 0;
  virtual Ref<Item> GetActiveItem() = 0;
  void AddItem(LiveOpsSeasonTemplate& season, config::TourPassBoosterTemplate* booster, const std::string& id,
               const config::BaseSkuMapping* price, Ptr<model::BasePurchaseDataPayload> payload, RewardSource source);
  Ref<Item> FindActiveItem(const config::TourPassBoosterTemplate* booster);
  // The pass of the current season. Between two seasons it is the bought one, so that the support can help.
  Ptr<config::BaseRewardTemplate> PassReward(std::uint32_t boughtSeasonId);
  void TellFailedToRecover(std::uint32_t seasonId, LiveOpsSeasonTemplate* season) {
    events->Dispatch(PremiumSeasonPassShopSystem_PurchaseFailedToRecoverEvent{seasonId, season});
  }
  bool CanBuyPass();
  bool IsOtherPassBeingPaidFor(const Item& offered);

  Inject<config::SeasonSettingsTemplate> seasonSettings;
  Inject<DiContainer> container;
  Inject<GameConfig> gameConfig;
  Inject<IVexorEventDispatcher> events;
  Inject<UserPurchasingV2> purchases;
  Inject<UserSeasons> seasons;
  Inject<VantorTime> time;
  Inject<vantor::liveopsseasonsconfig::LiveOpsSeasonConfig> seasonConfig;

 private:
  std::optional<std::vector<Ref<Item>>> items;
};

class PremiumSeasonPassShopSystem final : public BaseSeasonPassShop {
 public:
  Ref<Item> GetActiveShopItem() { return FindActiveItem(nullptr); }
  void PopulateShopItemsInto(std::vector<Ref<IShopItem>>& shopItems) override;
  Ptr<model::BaseRewardCollectionTO> GetRewards(const Payload& payload) override;
  config::BaseSkuMapping* GetSkuMapping(const Payload& payload) override;
  void SendFailedToRecoverPurchaseAudit(const Payload& payload) override;

 private:
  void AddItemsOf(LiveOpsSeasonTemplate& season) override;
  Ref<Item> GetActiveItem() override { return GetActiveShopItem(); }
};

// Sells the pass together with levels, for players who start late. Only the season's own screens offer it.
class PremiumSeasonPassBoosterShopSystem final : public BaseSeasonPassShop {
 public:
  Ref<Item> GetActiveBoosterShopItem();
  void PopulateShopItemsInto(std::vector<Ref<IShopItem>>&) override {}
  Ptr<model::BaseRewardCollectionTO> GetRewards(const Payload& payload) override;
  config::BaseSkuMapping* GetSkuMapping(const Payload& payload) override;
  void SendFailedToRecoverPurchaseAudit(const Payload& payload) override;

 private:
  void AddItemsOf(LiveOpsSeasonTemplate& season) override;
  Ref<Item> GetActiveItem() override { return GetActiveBoosterShopItem(); }
};

}  // namespace lumaro::logic
