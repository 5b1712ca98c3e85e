#pragma once
#include "logic/liveevents/LiveOpsEvent.h"
#include "logic/rewards/transactions/Transaction.h"
#include "model/config/events.fwd.h"
#include "model/config/rewards.fwd.h"
#include "model/config/shop.fwd.h"

namespace lumaro::logic {

class CampaignSongsSystem;
class IRewardSystem;
class IVexorEventDispatcher;
class UserCurrencies;

struct TotaliserEventRewardUnlockedEvent {
  Ptr<BaseLiveOpsEventTemplate> Event;
  int RewardIndex = 0;
  Ptr<config::BaseRewardTemplate> Reward;
};

// Counts points towards a row of rewards. Points beyond the last reward give nothing.
class TotaliserProgress final : public Object {
 public:
  enum class CollectionState { Invalid = 0, NotReached = 1, Collectable = 2, Collected = 3 };
  void Setup(const LiveOpsEvent& event, Ptr<model::TotaliserTO> record) {
    owner = &event;
    data = std::move(record);
  }

  int TotalPointsCollected() const;
  int MaxCollectablePoints() const { return Rewards().empty() ? 0 : Rewards()[Rewards().size() - 1].countRequired; }
  const config::TotaliserReward* GetTotaliserAtIndex(int index) const {
    return index >= 0 && std::size_t(index) < Rewards().size() ? &Rewards()[std::size_t(index)] : nullptr;
  }
  config::BaseRewardTemplate* GetRewardAtIndex(int index) const {
    return GetTotaliserAtIndex(index) ? GetTotaliserAtIndex(index)->reward.get() : nullptr;
  }
  CollectionState GetStateAtIndexForPoints(int index, int points) const;
  CollectionState GetStateAtIndex(int index) const { return GetStateAtIndexForPoints(index, TotalPointsCollected()); }
  std::vector<int> FindIndexes(CollectionState state) const;
  // The last index if all are reached; -1 if there are no rewards.
  int GetRewardIndexWorkingTowardsAt(int currentPoints) const;
  int GetRewardIndexWorkingTowards() const { return GetRewardIndexWorkingTowardsAt(TotalPointsCollected()); }
  // The reward or its replacement must have something to give. Songs of later venues are worth waiting for, but only
  // until the event ends.
  bool CanGetReward(config::BaseRewardTemplate& reward) const;
  // True while the player owns everything that the reward can contain, but can win more songs at a later venue.
  // Cosmetics never wait, because others replace them.
  bool MustWait(int index) const;
  // Returns what a claim gives now: the reward, what replaces it, or null if there is nothing left to give.
  Ptr<config::BaseRewardTemplate> FindRewardOfClaim(config::BaseRewardTemplate& reward) const;
  // The same for a screen. If the reward must wait or is already claimed, returns the reward itself.
  Ptr<config::BaseRewardTemplate> FindRewardToGive(int index) const;
  // Counts only those that would give something.
  int FindNumClaimableRewards(std::optional<int> limitToPoints = {}) const;

  void Cmd_GivePoints(int numPoints, Transaction* transaction, RewardSource source);
  // Call this when the event and each session start. The player keeps the rewards that they have reached, and those
  // that they have claimed stay claimed, wherever an author has moved them.
  void Cmd_FollowRewards();
  bool Cmd_MarkRewardIndexClaimed(int index);  // returns false if it is not reached, or was claimed before

 private:
  const List<config::TotaliserReward>& Rewards() const {
    return static_cast<liveopseventconfig::LiveOpsTotaliserEventTemplate&>(owner->BaseTemplate()).rewards;
  }
  config::CurrencyDefinition* PointsCurrency() const;  // null: the record contains the points

  Inject<CampaignSongsSystem> campaignSongs;
  Inject<GameConfig> gameConfig;
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorAnalytics> analytics;
  Inject<IVexorEventDispatcher> events;
  Inject<UserCurrencies> currencies;
  const LiveOpsEvent* owner = nullptr;
  Ptr<model::TotaliserTO> data;
};

}  // namespace lumaro::logic
