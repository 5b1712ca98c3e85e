#pragma once
#include "logic/liveevents/LiveOpsEvent.h"
#include "logic/transactions/Transaction.h"
#include "model/config/rewards.h"

namespace lumaro::logic {

class IRewardSystem;
class IVexorEventDispatcher;
class UserCurrencies;

struct TotaliserEventRewardUnlockedEvent {
  Ptr<BaseLiveOpsEventTemplate> Event;
  int RewardIndex = 0;
  Ptr<config::BaseRewardTemplate> Reward;
};

// Points on the way along a row of rewards. Nothing is given beyond the last.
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
  int GetRewardIndexWorkingTowardsAt(int currentPoints) const;  // the last when all are reached; -1 without any
  int GetRewardIndexWorkingTowards() const { return GetRewardIndexWorkingTowardsAt(TotalPointsCollected()); }
  bool CanGetReward(config::BaseRewardTemplate& reward) const;  // it, or its replacement, has something to give
  int FindNumClaimableRewards(std::optional<int> limitToPoints = {}) const;  // that would give something

  void Cmd_GivePoints(int numPoints, Transaction* transaction, RewardSource source);
  bool Cmd_MarkRewardIndexClaimed(int index);  // false: not yet, or not again

 private:
  const List<config::TotaliserReward>& Rewards() const {
    return static_cast<liveopseventconfig::LiveOpsTotaliserEventTemplate&>(owner->BaseTemplate()).rewards;
  }
  config::CurrencyDefinition* PointsCurrency() const;  // none: the record counts

  Inject<GameConfig> gameConfig;
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorAnalytics> analytics;
  Inject<IVexorEventDispatcher> events;
  Inject<UserCurrencies> currencies;
  const LiveOpsEvent* owner = nullptr;
  Ptr<model::TotaliserTO> data;
};

}  // namespace lumaro::logic
