#pragma once
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/TieredGachasSystem.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/shop/offers/ShopOffer.h"
#include "model/config/game.h"

namespace lumaro::logic {

// Raised when a paid purchase could not be given. The id is the stored one, even if the event's row no longer exists.
struct LeaderboardEventShopSystem_PurchaseFailedToRecoverEvent {
  std::uint32_t LeaderboardEventId = 0;
  Ptr<liveopseventconfig::LiveOpsLeaderboardEventTemplate> NullableEventTemplate;
  Ptr<config::BaseSkuMapping> PricePoint;
  RewardTemplates Rewards;
};

struct TotaliserEvtBoosterShopSystem_PurchaseFailedToRecoverEvent {
  std::uint32_t EventId = 0;
  Ptr<liveopseventconfig::LiveOpsTotaliserEventTemplate> NullableEventTemplate;
  Ptr<config::BaseSkuMapping> PricePoint;
  RewardTemplates Rewards;
};

class EventShopItem final : public ShopOffer {
 public:
  using ShopOffer::ShopOffer;
  Ptr<BaseLiveOpsEventTemplate> Event;

  int GetNumberOfPurchases() const;  // 0 unless the player takes part in the event
  bool HasExpired() const;

 private:
  Inject<UserLiveOpsEvents> events;
  Inject<VantorTime> time;
};

// Offers that belong to a live event. They are available while the player takes part, and can be bought a limited
// number of times. A paid purchase is given as it was at the time of the purchase, even if the event has changed or
// ended.
class BaseEventShop : public Object, public IShopSubSystem, public IPurchasingSubsystem {
 public:
  const std::vector<Ref<EventShopItem>>& AllItems();
  std::vector<Ref<EventShopItem>> GetActiveItems();   // the rules allow to buy them
  std::vector<Ref<EventShopItem>> GetOfferedItems();  // only those that the player can still use
  Ref<EventShopItem> GetShopItemForEvent(const BaseLiveOpsEventTemplate& event);  // in any state

  void PopulateShopItemsInto(std::vector<Ref<IShopItem>>& shopItems) override;
  std::optional<DateTime> GetTimeToRefreshShopItemList() override;
  std::vector<Ptr<model::IAPPurchaseData>> GetAllPossibleIAPPurchaseDataForSession() override;
  std::string WhyNot(const Payload& payload) override;
  bool CanGiveLate(const Payload& payload) override;

 protected:
  // `most` is 0 if there is no limit.
  struct Purchases {
    int& done;
    int most;
  };
  virtual void AddItemFor(BaseLiveOpsEventTemplate& event) = 0;
  virtual Purchases PurchasesOf(const LiveOpsEvent& event) const = 0;
  virtual int Ordering(int position) const = 0;
  virtual bool IsFinished(const LiveOpsEvent& event) const = 0;  // the goods would be of no use
  void AddItem(BaseLiveOpsEventTemplate& event, std::string id, DateTime expiry, ShopOffer::Place place,
               const config::BaseSkuMapping* price, Ptr<model::BasePurchaseDataPayload> payload, RewardSource source);

  Inject<DiContainer> container;
  Inject<GameConfig> gameConfig;
  Inject<FeatureFlags> featureFlags;
  Inject<IVexorEventDispatcher> dispatcher;
  Inject<UserLiveOpsEvents> events;
  Inject<VantorTime> time;
  Inject<liveopseventconfig::LiveOpsEventConfig> eventConfig;

 private:
  std::optional<std::vector<Ref<EventShopItem>>> items;
};

template <class TPayload, BaseLiveOpsEventTemplate* (TPayload::*EventOf)() const>
class EventShopOf : public BaseEventShop {
 public:
  Ptr<model::BaseRewardCollectionTO> GetRewards(const Payload& payload) override {
    return FinalCanPurchase(payload)
               ? MakePurchaseRewards(gameConfig->Root(), RewardsOf(payload), RewardSource::ShopThemedBox)
               : nullptr;
  }
  config::BaseSkuMapping* GetSkuMapping(const Payload& payload) override {
    return Mine(payload) ? Mine(payload)->pricePoint() : nullptr;
  }
  bool FinalCanPurchase(const Payload& payload) override {
    return GetSkuMapping(payload) && !Mine(payload)->rewards.empty();
  }
  void OnPurchaseComplete(const Payload& payload) override {
    const LiveOpsEvent* event = Mine(payload) ? events->Find((Mine(payload)->*EventOf)()) : nullptr;
    // Otherwise the event is of another kind.
    if (event && GetShopItemForEvent(event->BaseTemplate())) ++PurchasesOf(*event).done;
  }

 protected:
  static const TPayload* Mine(const Payload& payload) { return As<const TPayload>(&payload); }
  static RewardTemplates RewardsOf(const Payload& payload) {
    RewardTemplates rewards;
    for (config::BaseRewardTemplate& reward : Mine(payload)->rewards) rewards.push_back(&reward);
    return rewards;
  }
};

class LeaderboardEventShopSystem final
    : public EventShopOf<model::LeaderboardEventShopPurchaseDataPayload,
                         &model::LeaderboardEventShopPurchaseDataPayload::leaderboardEvent_Nullable> {
 public:
  void SendFailedToRecoverPurchaseAudit(const Payload& payload) override;

 private:
  void AddItemFor(BaseLiveOpsEventTemplate& event) override;
  Purchases PurchasesOf(const LiveOpsEvent& event) const override;
  int Ordering(int) const override { return settings->shopCategoryOrdering; }
  bool IsFinished(const LiveOpsEvent& event) const override;

  Inject<TieredGachasSystem> tieredGachas;
  Inject<config::LiveOpsLeaderboardEventSettings> settings;
};

class TotaliserEvtBoosterShopSystem final
    : public EventShopOf<model::TotaliserEventBoosterPurchaseDataPayload,
                         &model::TotaliserEventBoosterPurchaseDataPayload::event_Nullable> {
 public:
  void SendFailedToRecoverPurchaseAudit(const Payload& payload) override;

 private:
  void AddItemFor(BaseLiveOpsEventTemplate& event) override;
  Purchases PurchasesOf(const LiveOpsEvent& event) const override;
  int Ordering(int position) const override { return -position; }
  bool IsFinished(const LiveOpsEvent& event) const override;

  Inject<config::LiveOpsTotaliserEventSettings> settings;
};

}  // namespace lumaro::logic
