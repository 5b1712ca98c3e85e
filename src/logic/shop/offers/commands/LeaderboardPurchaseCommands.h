#pragma once
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/TieredGachasSystem.h"
#include "logic/platform/Commands.h"
#include "model/vantor.commands/events.fwd.h"

namespace lumaro::logic {

class LeaderboardEventBundleBoxSystem;
class ShopOffer;
class SongBoxSale;
class UnlockSongProcess;
class UserRandoms;

struct LeaderboardEventSongBoughtEvent {
  Ptr<BaseLiveOpsEventTemplate> LeaderboardEvent;
  Ptr<config::BeatmapTemplate> Beatmap;
  Ptr<config::CurrencyDefinition> PurchaseCurrency;
  int PurchaseCost = 0;
  logic::BalanceChanges BalanceChanges;
};
struct TicketForLeaderboardEventBoughtEvent {
  Ptr<BaseLiveOpsEventTemplate> LeaderboardEvent;
  Ptr<config::CurrencyDefinition> PurchaseCurrency;
  int PurchaseCost = 0;
  Ptr<config::CurrencyDefinition> TicketCurrency;
  int NumTicketsBought = 0;
  logic::BalanceChanges BalanceChanges;
};
struct LeaderboardEventRewardsClaimedEvent {
  Ptr<BaseLiveOpsEventTemplate> LeaderboardEvent;
  TieredGachas_PullResult PullResult;
  logic::BalanceChanges BalanceChanges;
};

// The purchases in a leaderboard event with the game's own currencies.
class LeaderboardPurchases : public Object {
 public:
  VexorResult Pay(config::CurrencyDefinition* currency, int price, int code, const std::string& what,
                  Transaction& transaction, const std::string& messageEnd = "");
  void Track(const LiveOpsLeaderboardEvent& event, std::string item, int quantity,
             const config::CurrencyDefinition* currency, int price);
  // The box with the songs of the event, as the shop shows it.
  Ref<ShopOffer> GetBundleShopItem(const liveopseventconfig::LiveOpsLeaderboardEventTemplate& event) const;

 private:
  Inject<DiContainer> container;
  Inject<IVexorAnalytics> analytics;
  Inject<LeaderboardEventBundleBoxSystem> boxes;
  Inject<UserCurrencies> currencies;
};

class BuyAttemptForLeaderboardEvent_VexorAuditCmd final
    : public AuditCommand<commands::BuyAttemptForLeaderboardEvent_VexorAudit> {
 public:
  VexorResult Execute(const commands::BuyAttemptForLeaderboardEvent_VexorAudit& audit) override;

 private:
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorEventDispatcher> dispatcher;
  Inject<LeaderboardPurchases> purchases;
  Inject<UserLiveOpsEvents> events;
  Inject<UserTransactions> transactions;
};

class BuySongForLeaderboardEvent_VexorAuditCmd final
    : public AuditCommand<commands::BuySongForLeaderboardEvent_VexorAudit> {
 public:
  VexorResult Execute(const commands::BuySongForLeaderboardEvent_VexorAudit& audit) override;

 private:
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorEventDispatcher> dispatcher;
  Inject<LeaderboardPurchases> purchases;
  Inject<UnlockSongProcess> unlockSong;
  Inject<UserBeatmaps> beatmaps;
  Inject<UserFtueFlags> ftueFlags;
  Inject<UserLiveOpsEvents> events;
  Inject<UserTransactions> transactions;
};

class BuyTicketForLeaderboardEvent_VexorAuditCmd final
    : public AuditCommand<commands::BuyTicketForLeaderboardEvent_VexorAudit> {
 public:
  VexorResult Execute(const commands::BuyTicketForLeaderboardEvent_VexorAudit& audit) override;

 private:
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorEventDispatcher> dispatcher;
  Inject<LeaderboardPurchases> purchases;
  Inject<UserCurrencies> currencies;
  Inject<UserLiveOpsEvents> events;
};

// Turns the wheel of prizes.
class ClaimLeaderboardEventReward_VexorAuditCmd final
    : public AuditCommand<commands::ClaimLeaderboardEventReward_VexorAudit> {
 public:
  VexorResult Execute(const commands::ClaimLeaderboardEventReward_VexorAudit& audit) override;

 private:
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorEventDispatcher> dispatcher;
  Inject<LeaderboardPurchases> purchases;
  Inject<TieredGachasSystem> tieredGachas;
  Inject<UserLiveOpsEvents> events;
};

class BuyLeaderboardEventBundleBox_VexorAuditCmd final
    : public AuditCommand<commands::BuyLeaderboardEventBundleBox_VexorAudit> {
 public:
  VexorResult Execute(const commands::BuyLeaderboardEventBundleBox_VexorAudit& audit) override;

 private:
  using Event = liveopseventconfig::LiveOpsLeaderboardEventTemplate;
  using Beatmaps = std::vector<config::BeatmapTemplate*>;
  void ChooseFirstSong(const Event& event, config::BeatmapTemplate* intended, Beatmaps& songs);

  Inject<config::LiveOpsLeaderboardEventSettings> eventSettings;
  Inject<LeaderboardEventBundleBoxSystem> boxes;
  Inject<LeaderboardPurchases> purchases;
  Inject<SongBoxSale> sale;
  Inject<UserLiveOpsEvents> events;
  Inject<UserRandoms> randoms;
};

}  // namespace lumaro::logic
