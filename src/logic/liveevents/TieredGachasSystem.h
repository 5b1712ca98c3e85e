#pragma once
#include "logic/rewards/transactions/Transaction.h"
#include "model/config/rewards.h"
#include "model/vantor.model/boxes.fwd.h"

namespace lumaro::logic {

class IRewardSystem;
class UserRandoms;

struct TieredGachas_PullResult {
  Ptr<config::TieredGachaRewardTier> Tier;
  Ptr<config::BaseRewardTemplate> Reward;                     // null if nothing could be won
  Ptr<config::BaseRewardTemplate> OriginalUnavailableReward;  // the drawn reward, which the player already has
};

// A wheel of prizes. Some prizes can be won only once. After a certain number of turns, one of them is guaranteed.
class TieredGachasSystem final : public Object {
 public:
  using Set = config::TieredGachaRewardsSet;
  using Tier = config::TieredGachaRewardTier;
  using Reward = config::BaseRewardTemplate;

  bool HasAnyUniqueRewardsLeft(const Set& rewards, const model::TieredGachaDataTO& data) {
    return rewards.uniqueTier && !Eligible(*rewards.uniqueTier, &data).empty();
  }
  bool UniqueRewardClaimable(const Set& rewards, const model::TieredGachaDataTO* data, Reward& reward);
  // True if a tier with a weight has a prize left.
  bool CanPull(const Set& rewards, const model::TieredGachaDataTO& data);
  // True if every prize that is left is money of this currency. Then a ticket is not worth its price.
  bool HasOnlyMoneyLeft(const Set& rewards, const model::TieredGachaDataTO& data,
                        const config::CurrencyDefinition& currency);
  TieredGachas_PullResult Cmd_PullNextReward(const Set& rewards, model::TieredGachaDataTO& data);
  TieredGachas_PullResult Cmd_ClaimNextReward(
      const Set& rewards, model::TieredGachaDataTO& data, Transaction& transaction);
  // The prizes of a tier that the player sees: all that can be won only once, and of the others those that can be won
  // now.
  std::vector<Reward*> FindPrizesToShow(const Set& rewards, const Tier& tier);
  // The prizes on the wheel. Prizes with a higher weight appear more often.
  std::vector<std::pair<Tier*, std::vector<Reward*>>> CreateRewardsListByTierForWheel(
      const Set& rewards, int numSegments);

 private:
  struct Candidate {
    Tier* tier;
    std::vector<int> eligible;  // the indexes of the rewards that can be won
    int Weight() const { return tier->weight; }
  };
  std::vector<Candidate> FindCandidates(const Set& rewards, const model::TieredGachaDataTO& data);
  bool CanReward(Reward& reward);
  Ptr<Reward> FindGiven(const Tier& tier, Reward& drawn);  // the drawn reward, or what replaces it
  // Rewards that the player already has are drawn only when no other is left. Then the fallback replaces them.
  std::vector<int> Eligible(const Tier& tier, const model::TieredGachaDataTO* claimed);

  Inject<IRewardSystem> rewardSystem;
  Inject<UserRandoms> randoms;
};

}  // namespace lumaro::logic
