/*
 * Draws prizes from weighted tiers, one of which holds prizes that can be claimed once. Eligible
 * decides what a tier can still offer, FindCandidates gathers the tiers that have something, and a
 * pull draws a tier by weight and then one of its prizes without weights. The caller's
 * TieredGachaDataTO carries the counters and the claimed indexes from pull to pull. Those indexes
 * are positions in the unique tier's reward list, so they fit only while its order stays the same.
 */
#include "logic/liveevents/TieredGachasSystem.h"

#include <functional>

#include "logic/platform/ErrorCodes.h"
#include "logic/profile/UserRandoms.h"
#include "logic/random/RandomSelection.h"
#include "logic/random/VexorMath.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/utilities/Queries.h"
#include "model/config/rewards.h"
#include "model/vantor.model/boxes.h"

namespace lumaro::logic {

bool TieredGachasSystem::CanReward(Reward& reward) {
  return rewardSystem->HasContentToBeRewarded(reward) || rewardSystem->HasReplacementReward(reward);
}

std::vector<int> TieredGachasSystem::Eligible(const Tier& tier, const model::TieredGachaDataTO* claimed) {
  std::vector<int> left, winnable;
  for (int i = 0; i < int(tier.rewards.size()); ++i) {
    if (claimed && Contains(claimed->claimedUniqueRewardIndexes, i)) continue;
    left.push_back(i);
    if (CanReward(tier.rewards[std::size_t(i)])) winnable.push_back(i);
  }
  // Suppose index 0 of three is claimed. If the player can receive just 2, the result is 2 alone;
  // if neither 1 nor 2, it is both with a fallback and nothing without one. A claimed index is not
  // returned in any case.
  return winnable.empty() && tier.fallbackReward ? left : winnable;
}

bool TieredGachasSystem::UniqueRewardClaimable(
    const Set& rewards, const model::TieredGachaDataTO* data, Reward& reward) {
  // The reward is recognised by its address, so it must be the object from the set and not a copy.
  // One that is not in the unique tier counts as claimable.
  if (data && rewards.uniqueTier)
    for (int i = 0; i < int(rewards.uniqueTier->rewards.size()); ++i)
      if (&rewards.uniqueTier->rewards[std::size_t(i)] == &reward)
        return !Contains(data->claimedUniqueRewardIndexes, i) && CanReward(reward);
  return true;
}

std::vector<TieredGachasSystem::Candidate> TieredGachasSystem::FindCandidates(
    const Set& rewards, const model::TieredGachaDataTO& data) {
  std::vector<Candidate> candidates;
  auto consider = [&](Tier& tier, const model::TieredGachaDataTO* claimed) {
    if (std::vector<int> eligible = Eligible(tier, claimed); !eligible.empty())
      candidates.push_back({&tier, std::move(eligible)});
  };
  // With uniqueRewardEveryN at 5 and 4 claims since the last unique prize, 4 + 1 reaches 5 and
  // this pull is due. A value below 1 turns the guarantee off.
  bool isUniqueDue =
      rewards.uniqueRewardEveryN >= 1 && data.claimsSinceLastUniqueReward + 1 >= rewards.uniqueRewardEveryN;
  if (rewards.uniqueTier) consider(*rewards.uniqueTier, &data);
  // The unique tier was considered first, so an empty list means that it has nothing left. Then
  // the repeatable tiers step in even on a due pull.
  if (!isUniqueDue || candidates.empty())
    for (Tier& tier : rewards.repeatableTiers) consider(tier, nullptr);
  return candidates;
}

Ptr<TieredGachasSystem::Reward> TieredGachasSystem::FindGiven(const Tier& tier, Reward& drawn) {
  if (rewardSystem->HasContentToBeRewarded(drawn)) return &drawn;
  return rewardSystem->HasReplacementReward(drawn)
             ? rewardSystem->TryCreateReplacementRewardTemplate(drawn)
             : tier.fallbackReward;
}

bool TieredGachasSystem::HasOnlyMoneyLeft(
    const Set& rewards, const model::TieredGachaDataTO& data, const config::CurrencyDefinition& currency) {
  const auto hasMore = [&](const Tier& tier, const model::TieredGachaDataTO* claimed) {
    return AnyOf(Eligible(tier, claimed), [&](int index) {
      // What counts is the prize the player would really get, since a replacement or fallback may
      // be money as well. A null is treated as something other than money.
      const Ptr<Reward> given = FindGiven(tier, tier.rewards[std::size_t(index)]);
      const auto* money = As<const config::CurrencyRewardTemplate>(given.get());
      return !money || money->Currency() != &currency;
    });
  };
  return !(rewards.uniqueTier && hasMore(*rewards.uniqueTier, &data)) &&
         !AnyOf(rewards.repeatableTiers, [&](const Tier& tier) { return tier.weight > 0 && hasMore(tier, nullptr); });
}

bool TieredGachasSystem::CanPull(const Set& rewards, const model::TieredGachaDataTO& data) {
  return AnyOf(FindCandidates(rewards, data), [](const Candidate& candidate) { return candidate.Weight() > 0; });
}

TieredGachas_PullResult TieredGachasSystem::Cmd_PullNextReward(const Set& rewards, model::TieredGachaDataTO& data) {
  // This also ensures that a tier with a positive weight exists, which the dereference of the
  // choice below relies on. No seed is taken if it fails.
  if (!CanPull(rewards, data)) return {};
  const std::vector<Candidate> candidates = FindCandidates(rewards, data);

  VexorRandom random(randoms->GetNextRandomGachaSeed());
  const Candidate& drawn = *ChooseFromWeight(candidates, std::mem_fn(&Candidate::Weight), random);
  int index = drawn.eligible[std::size_t(random.Range(0, int(drawn.eligible.size())))];
  Reward& reward = drawn.tier->rewards[std::size_t(index)];
  TieredGachas_PullResult result{drawn.tier, &reward, {}};
  if (!rewardSystem->HasContentToBeRewarded(reward)) {
    if (Ptr<Reward> other = FindGiven(*drawn.tier, reward)) result = {drawn.tier, other, &reward};
    // Leaving here skips the counters below, so a fallback that cannot be given does not count as
    // a claim.
    if (result.Reward == drawn.tier->fallbackReward && !rewardSystem->HasContentToBeRewarded(*result.Reward)) {
      Logger::Error(ErrorCodes::TieredGacha_InvalidFallback,
                    Concat("Failed to reward fallback reward. ", result.Reward->Type().name,
                           ". Must be cms bug, fallback should be something a player can always get."));
      return {};
    }
  }
  // Raised first, so that a unique prize leaves the counter at 0 and not at 1. The drawn index is
  // stored even if a replacement was given, which takes that prize out of later draws.
  ++data.claimsSinceLastUniqueReward;
  if (drawn.tier == rewards.uniqueTier.get()) {
    data.claimedUniqueRewardIndexes.push_back(index);
    data.claimsSinceLastUniqueReward = 0;
  }
  ++data.totalClaimCount;
  return result;
}

TieredGachas_PullResult TieredGachasSystem::Cmd_ClaimNextReward(
    const Set& rewards, model::TieredGachaDataTO& data, Transaction& transaction) {
  TieredGachas_PullResult result = Cmd_PullNextReward(rewards, data);
  if (result.Reward) rewardSystem->AddRewardFromTemplate(result.Reward.get(), &transaction);
  return result;
}

std::vector<TieredGachasSystem::Reward*> TieredGachasSystem::FindPrizesToShow(const Set& rewards, const Tier& tier) {
  std::vector<Reward*> prizes;
  // Null instead of the claims, because this list does not depend on what the player has claimed
  // here.
  const std::vector<int> eligible = Eligible(tier, nullptr);
  for (int i = 0; i < int(tier.rewards.size()); ++i)
    if (&tier == rewards.uniqueTier.get() || Contains(eligible, i)) prizes.push_back(&tier.rewards[std::size_t(i)]);
  return prizes;
}

std::vector<std::pair<TieredGachasSystem::Tier*, std::vector<TieredGachasSystem::Reward*>>>
TieredGachasSystem::CreateRewardsListByTierForWheel(const Set& rewards, int numSegments) {
  std::vector<std::pair<Tier*, std::vector<Reward*>>> wheel;
  int filled = 0, weights = 0;
  auto add = [&](Tier& tier) {
    wheel.push_back({&tier, FindPrizesToShow(rewards, tier)});
    filled += int(wheel.back().second.size());
  };
  if (rewards.uniqueTier) add(*rewards.uniqueTier);
  for (Tier& tier : rewards.repeatableTiers) {
    // Leaving out these tiers keeps both divisors below above zero: the sum of the weights and the
    // number of prizes in the cycle.
    if (tier.weight <= 0 || FindPrizesToShow(rewards, tier).empty()) continue;
    add(tier);
    weights += tier.weight;
  }
  // Each prize shown has one segment by now. With 12 segments, 2 unique prizes and tiers of weight
  // 3 and 1 with 2 prizes each, 6 remain: the heavier tier gets ceil(4.5) = 5 more, and the other
  // gets the last one although its share is ceil(1.5) = 2. Unique prizes are not repeated.
  const int remaining = numSegments - filled;
  std::vector<std::size_t> order;
  for (std::size_t i = rewards.uniqueTier ? 1 : 0; i < wheel.size(); ++i) order.push_back(i);
  SortStable(order, [&](std::size_t a, std::size_t b) { return wheel[b].first->weight <=> wheel[a].first->weight; });
  for (std::size_t i : order) {
    auto& [tier, list] = wheel[i];
    // A copy, because the list grows in the loop and the cycle must run over the original prizes.
    const std::vector<Reward*> prizes = list;
    int more = VexorMath::CeilToInt(float(remaining * tier->weight) / float(weights));
    for (int k = 0; k < more && filled < numSegments; ++k) {
      list.push_back(prizes[std::size_t(k) % prizes.size()]);
      ++filled;
    }
  }
  return wheel;
}

}  // namespace lumaro::logic
