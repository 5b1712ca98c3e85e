#pragma once
#include "logic/transactions/Transaction.h"
#include "model/config/rewards.h"

namespace lumaro::logic {

class IRewardSystem;
class UserRandoms;

struct TieredGachas_PullResult {
  Ptr<config::TieredGachaRewardTier> Tier;
  Ptr<config::BaseRewardTemplate> Reward;                     // none: nothing could be won
  Ptr<config::BaseRewardTemplate> OriginalUnavailableReward;  // drawn, but the player has it
};

// A wheel of prizes. Some can be won only once; after so many turns one of them comes for certain.
class TieredGachasSystem final : public Object {
 public:
  using Set = config::TieredGachaRewardsSet;
  using Tier = config::TieredGachaRewardTier;
  using Reward = config::BaseRewardTemplate;

  bool HasAnyUniqueRewardsLeft(const Set& rewards, const model::TieredGachaDataTO& data) {
    return rewards.uniqueTier && !Eligible(*rewards.uniqueTier, &data).empty();
  }
  bool UniqueRewardClaimable(const Set& rewards, const model::TieredGachaDataTO* data, Reward& reward);
  bool CanPull(const Set& rewards, const model::TieredGachaDataTO& data);  // some tier has weight and a prize left
  TieredGachas_PullResult Cmd_PullNextReward(const Set& rewards, model::TieredGachaDataTO& data);
  TieredGachas_PullResult Cmd_ClaimNextReward(
      const Set& rewards, model::TieredGachaDataTO& data, Transaction& transaction);
  // What is painted on the wheel: what weighs more stands there more often.
  static std::vector<std::pair<Tier*, std::vector<Reward*>>> CreateRewardsListByTierForWheel(
      const Set& rewards, int numSegments);

 private:
  struct Candidate {
    Tier* tier;
    std::vector<int> eligible;  // indexes of its rewards
    int Weight() const { return tier->weight; }
  };
  std::vector<Candidate> FindCandidates(const Set& rewards, const model::TieredGachaDataTO& data);
  bool CanReward(Reward& reward);
  std::vector<int> Eligible(const Tier& tier, const model::TieredGachaDataTO* claimed);

  Inject<IRewardSystem> rewardSystem;
  Inject<UserRandoms> randoms;
};

}  // namespace lumaro::logic
