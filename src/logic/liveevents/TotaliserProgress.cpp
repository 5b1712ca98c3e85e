/*
 * Tracks a player's points towards a row of rewards and decides which rewards are reached, claimed
 * or still able to give something. The total sits either in a currency balance or in the saved
 * record, so reads go through TotalPointsCollected() and writes have to choose the same place.
 * Whether a reward is reached is not saved but worked out from the total and countRequired, while
 * claimed indexes are saved. Setup() must run first, since the rewards come from the owner and the
 * claims from the record.
 */
#include "logic/liveevents/TotaliserProgress.h"

#include "logic/analytics/VantorAnalyticsConstants.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/Replacements.h"
#include "logic/rewards/RewardKind.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "logic/utilities/Queries.h"
#include "logic/utilities/SavedPlaces.h"
#include "model/config/game.h"

namespace lumaro::logic {

config::CurrencyDefinition* TotaliserProgress::PointsCurrency() const {
  return gameConfig->LiveOpsTotaliserEventSettings
             ? gameConfig->LiveOpsTotaliserEventSettings->pointsCurrency()
             : nullptr;
}

int TotaliserProgress::TotalPointsCollected() const {
  return PointsCurrency() ? currencies->GetActualValue(PointsCurrency()) : data->totalPointsCollected;
}

// Collected is tested before the points, so a claimed reward stays claimed whatever the total is.
// Otherwise the bound is inclusive: with countRequired 100, 99 points give NotReached and 100 give
// Collectable.
TotaliserProgress::CollectionState TotaliserProgress::GetStateAtIndexForPoints(int index, int points) const {
  const config::TotaliserReward* reward = GetTotaliserAtIndex(index);
  if (!reward) return CollectionState::Invalid;
  if (Contains(data->collectedRewardIndexes, std::uint32_t(index))) return CollectionState::Collected;
  return points < reward->countRequired ? CollectionState::NotReached : CollectionState::Collectable;
}

std::vector<int> TotaliserProgress::FindIndexes(CollectionState state) const {
  std::vector<int> indexes;
  for (int i = 0; i < int(Rewards().size()); ++i)
    if (GetStateAtIndex(i) == state) indexes.push_back(i);
  return indexes;
}

// With rewards at 10, 20 and 30, 10 points give index 1, because a reward that is just reached no
// longer counts, and 30 points give index 2.
int TotaliserProgress::GetRewardIndexWorkingTowardsAt(int currentPoints) const {
  for (int i = 0; i < int(Rewards().size()); ++i)
    if (Rewards()[std::size_t(i)].countRequired > currentPoints) return i;
  return int(Rewards().size()) - 1;
}

bool TotaliserProgress::CanGetReward(config::BaseRewardTemplate& reward) const {
  if (rewardSystem->HasContentToBeRewarded(reward) || rewardSystem->HasReplacementReward(reward)) return true;
  // Waiting is possible only while the event cannot end yet and the campaign still has songs that
  // the player does not own. Once either fails, a non-cosmetic reward also counts if
  // FindRewardToGive finds something for it.
  const bool canWait = !owner->CanEndEventNow() && campaignSongs->FindIfAnyUnownedBeatmapsInUserCampaign();
  return !canWait && !RewardKind::Of(reward).isCosmetic && rewardSystem->FindRewardToGive(reward);
}

bool TotaliserProgress::MustWait(int index) const {
  config::BaseRewardTemplate* reward = GetRewardAtIndex(index);
  return reward && !RewardKind::Of(*reward).isCosmetic && !CanGetReward(*reward);
}

Ptr<config::BaseRewardTemplate> TotaliserProgress::FindRewardOfClaim(config::BaseRewardTemplate& reward) const {
  if (rewardSystem->HasContentToBeRewarded(reward)) return &reward;
  if (Ptr<config::BaseRewardTemplate> other = rewardSystem->TryCreateReplacementRewardTemplate(reward)) return other;
  // A non-cosmetic reward that cannot be given yields null here, so callers must test the result.
  // A cosmetic one goes on to the shared fallback, or to itself if none is set.
  if (!RewardKind::Of(reward).isCosmetic)
    return CanGetReward(reward) ? rewardSystem->FindRewardToGive(reward) : nullptr;
  if (gameConfig->LiveOpsTotaliserEventSettings)
    if (const auto& other = gameConfig->LiveOpsTotaliserEventSettings->secondaryCosmeticsFallbackReward) return other;
  return &reward;
}

Ptr<config::BaseRewardTemplate> TotaliserProgress::FindRewardToGive(int index) const {
  config::BaseRewardTemplate* reward = GetRewardAtIndex(index);
  if (!reward || GetStateAtIndex(index) == CollectionState::Collected || MustWait(index)) return reward;
  const Ptr<config::BaseRewardTemplate> given = FindRewardOfClaim(*reward);
  // Falls back to the reward itself, so the result is null only where the index has no reward.
  return given ? given : reward;
}

int TotaliserProgress::FindNumClaimableRewards(std::optional<int> limitToPoints) const {
  int count = 0, points = limitToPoints.value_or(TotalPointsCollected());
  // Stops at the first reward beyond the points, so countRequired has to rise along the row. With
  // rewards at 10, 20 and 30 and 25 points, indexes 0 and 1 are tested; if 0 is claimed and 1 can
  // be given, the count is 1.
  for (int i = 0; i < int(Rewards().size()) && Rewards()[std::size_t(i)].countRequired <= points; ++i) {
    config::BaseRewardTemplate* reward = GetRewardAtIndex(i);
    count += reward && GetStateAtIndexForPoints(i, points) == CollectionState::Collectable && CanGetReward(*reward);
  }
  return count;
}

void TotaliserProgress::Cmd_GivePoints(int numPoints, Transaction* transaction, RewardSource source) {
  // Cuts the gift so that it does not carry the total past the last reward: at 90 of 100 points,
  // 30 more become 10. A full total, or a gift of zero or less, ends the call here.
  int before = TotalPointsCollected(), given = std::min(MaxCollectablePoints() - before, numPoints);
  if (given < 1) return;
  for (int i = 0; i < int(Rewards().size()); ++i) {
    // Keeps only the rewards that this gift crosses. The points are stored after the loop, so the
    // total is still the old one when the events are dispatched.
    if (GetStateAtIndexForPoints(i, before) != CollectionState::NotReached ||
        GetStateAtIndexForPoints(i, before + given) != CollectionState::Collectable)
      continue;
    config::BaseRewardTemplate* reward = GetRewardAtIndex(i);
    events->Dispatch(TotaliserEventRewardUnlockedEvent{&owner->BaseTemplate(), i, reward});
    if (!reward || !analytics->Enabled) continue;
    auto event = New<VexorAnalyticEvent>(AnalyticsNames::UnlockEvent);
    event->Add(AnalyticsNames::Item, BaseRewardTemplateExtensions::GetTypeString(reward))
        .Add(AnalyticsNames::ItemQuantity, BaseRewardTemplateExtensions::GetAmount(reward));
    owner->AddAnalytics(*event);
    analytics->Track(event);
  }
  // Only a currency takes the transaction and the source; points in the record change directly.
  if (PointsCurrency()) currencies->Increase(PointsCurrency(), given, transaction, nullptr, source);
  else data->totalPointsCollected += given;
}

void TotaliserProgress::Cmd_FollowRewards() {
  SavedPlaces::Rewards rewards;
  for (const config::TotaliserReward& reward : Rewards())
    rewards.push_back(SavedPlaces::Describe(reward.countRequired, reward.reward.get()));
  const auto countClaimable = [&] {
    return SavedPlaces::CountClaimable(data->knownRewards, TotalPointsCollected(), data->collectedRewardIndexes);
  };
  // Counted before anything is moved, so that the end of the method can tell how many claimable
  // rewards were lost.
  const int claimable = countClaimable();
  const SavedPlaces places(data->knownRewards, std::move(rewards));
  places.Follow(data->collectedRewardIndexes);
  const int points = places.RaisePoints(TotalPointsCollected());
  if (PointsCurrency()) currencies->Set(PointsCurrency(), points, nullptr);
  else data->totalPointsCollected = points;
  // Must come after the points are stored, because countClaimable() reads them and the claimed
  // indexes again. If 3 rewards were claimable before and 1 is now, the number passed on is 2.
  Cmd_GiveReplacements(*rewardSystem, RewardSource::TotaliserEventReward, claimable - countClaimable());
}

bool TotaliserProgress::Cmd_MarkRewardIndexClaimed(int index) {
  // Refuses a second claim, so this method saves no index twice. It only records the claim;
  // handing over the reward is up to the caller.
  if (GetStateAtIndex(index) != CollectionState::Collectable) return false;
  data->collectedRewardIndexes.push_back(std::uint32_t(index));
  return true;
}

}  // namespace lumaro::logic
