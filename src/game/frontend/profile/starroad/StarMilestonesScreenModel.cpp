#include "game/frontend/profile/starroad/StarMilestonesScreenModel.h"

#include "logic/campaign/venues/UserStarMilestones.h"
#include "logic/profile/UserCurrencies.h"
#include "model/config/rewards.h"

namespace lumaro {

using logic::StarMilestoneGroup;

static float ShareOfLeg(int stars, const StarMilestoneGroup& from, const StarMilestoneGroup& to) {
  const int length = std::max(1, to.StarsRequired - from.StarsRequired);
  return std::clamp(float(stars - from.StarsRequired) / float(length), 0.0f, 1.0f);
}

// Returns how much of the row's road is lit. Each row shows the second half of the way to its group, and the first half
// of the way to the next group.
static float LitShareOf(const StarMilestoneGroup& group, int stars, bool isFirstRow, bool isLastRow) {
  if (stars < group.StarsRequired)
    return isFirstRow && group.PreviousGroup
               ? std::max(0.0f, ShareOfLeg(stars, *group.PreviousGroup, group) - 0.5f)
               : 0;
  if (!isLastRow) return 1;
  return 0.5f + (group.NextGroup ? std::min(0.5f, ShareOfLeg(stars, group, *group.NextGroup)) : 0);
}

static StarMilestonesElementSizeType RowSizeOf(const StarMilestoneGroup& group, bool hasRewards) {
  using enum StarMilestonesElementSizeType;
  if (group.IsLastMilestoneGroup) return Last;
  if (group.GetVenueReward()) return group.StarsRequired == 0 ? Initial : Mega;
  return hasRewards ? Medium : Small;
}

void StarMilestonesScreenModel::Setup() {
  if (stretches.empty()) BuildStretches();
  const int stars = userCurrencies->ActualStarCurrencyAmount();
  EntryData.clear();
  LastClaimableMilestoneGroup = nullptr;
  NextClaimableMilestoneGroup = nullptr;
  for (const StarMilestoneGroup& group : starMilestonesSystem->MilestoneGroups()) {
    AddEntries(group, stars);
    if (stars >= group.StarsRequired) LastClaimableMilestoneGroup = &group;
    else if (!NextClaimableMilestoneGroup) NextClaimableMilestoneGroup = &group;
  }
  const bool isBetweenTwo = LastClaimableMilestoneGroup && NextClaimableMilestoneGroup;
  ProgressToNextMilestoneGroup =
      isBetweenTwo ? ShareOfLeg(stars, *LastClaimableMilestoneGroup, *NextClaimableMilestoneGroup) : 0;
}

void StarMilestonesScreenModel::AddEntries(const StarMilestoneGroup& group, int stars) {
  std::vector<config::StarMilestoneTemplate*> rewards = group.Milestones;
  std::erase_if(rewards, [](const auto* milestone) {
    return !milestone->reward || logic::UserStarMilestones::VenueOf(milestone);
  });

  // A venue's own panel has no space for rewards, so they start in the next row.
  const config::VenueTemplate* venue = group.GetVenueReward() ? group.GetVenueReward()->Venue() : nullptr;
  std::size_t places = venue && venue->venueSubElementPrefab() ? 0 : kRewardsPerRow;
  bool isFirstRow = true;
  do {
    const auto end = rewards.begin() + std::min(places, rewards.size());
    EntryData.push_back(
        {.MilestoneGroup = &group,
         .Size = isFirstRow ? RowSizeOf(group, !rewards.empty()) : StarMilestonesElementSizeType::Medium,
         .Rewards = {rewards.begin(), end},
         .Mirror = EntryData.size() % 2 == 0,
         .LitShare = LitShareOf(group, stars, isFirstRow, /*isLastRow=*/end == rewards.end()),
         .IsReached = stars >= group.StarsRequired});
    rewards.erase(rewards.begin(), end);
    places = kRewardsPerRow;
    isFirstRow = false;
  } while (!rewards.empty());
}

void StarMilestonesScreenModel::BuildStretches() {
  for (const StarMilestoneGroup& group : starMilestonesSystem->MilestoneGroups()) {
    const config::VenueRewardTemplate* venueReward = group.GetVenueReward();
    if (venueReward || group.IsLastMilestoneGroup) {
      if (!stretches.empty()) stretches.back().NextVenueFirstMilestone = &group;
      stretches.push_back(
          {.StarsRequired = group.StarsRequired,
           .Venue = venueReward ? venueReward->Venue() : nullptr,
           .PreviousVenueLastMilestone = stretches.empty() ? nullptr : group.PreviousGroup});
    }
    if (!stretches.empty()) stretches.back().MilestoneGroups.push_back(&group);
  }
}

const StarMilestonesScreenModel::VenueInfos& StarMilestonesScreenModel::GetVenueVisualsInfos(
    const StarMilestoneGroup* group) {
  infos.clear();
  if (!group) return infos;
  for (const StarMilestoneVenueVisualsInfo& stretch : stretches) {
    const bool borders = group == stretch.PreviousVenueLastMilestone || group == stretch.NextVenueFirstMilestone;
    if (borders || std::ranges::count(stretch.MilestoneGroups, group) > 0) infos.push_back(&stretch);
  }
  return infos;
}

const StarMilestoneGroup* StarMilestonesScreenModel::GetMilestoneGroupOfFurthestUnlockedVenue() const {
  const StarMilestoneGroup* furthest = &starMilestonesSystem->MilestoneGroups().front();
  for (const StarMilestoneGroup& group : starMilestonesSystem->MilestoneGroups()) {
    const config::StarMilestoneTemplate* venue = group.GetMilestoneWithRewardOfType<config::VenueRewardTemplate>();
    if (!venue) continue;
    if (!userStarMilestones->HasClaimed(venue)) break;
    furthest = &group;
  }
  return furthest;
}

}  // namespace lumaro
