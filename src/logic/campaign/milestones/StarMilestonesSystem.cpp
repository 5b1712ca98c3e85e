#include "logic/campaign/milestones/StarMilestonesSystem.h"

#include "logic/analytics/IVexorAnalytics.h"
#include "logic/campaign/milestones/StarMilestoneGachaBoxSystem.h"
#include "logic/profile/UserCurrencies.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/config/rewards.h"

namespace lumaro::logic {

config::VenueRewardTemplate* StarMilestoneGroup::GetVenueReward() const {
  return GetRewardOfType<config::VenueRewardTemplate>();
}

const std::list<StarMilestoneGroup>& StarMilestonesSystem::MilestoneGroups() {
  if (!groups.empty()) return groups;
  auto append = [&](int stars) -> StarMilestoneGroup& {
    StarMilestoneGroup* previous = groups.empty() ? nullptr : &groups.back();
    StarMilestoneGroup& added =
        groups.emplace_back(StarMilestoneGroup{.StarsRequired = stars, .Milestones = {}, .PreviousGroup = previous});
    if (previous) previous->NextGroup = &added;
    return added;
  };
  for (StarMilestoneTemplate* milestone : milestones->StarMilestones()) {
    bool isSame = !groups.empty() && groups.back().StarsRequired == milestone->starsRequired;
    (isSame ? groups.back() : append(milestone->starsRequired)).Milestones.push_back(milestone);
  }
  // The distance to the end is the same as between the last two groups.
  int last = groups.empty() ? 50 : groups.back().StarsRequired,
      previous = groups.size() < 2 ? 0 : groups.back().PreviousGroup->StarsRequired;
  append(2 * last - previous).IsLastMilestoneGroup = true;
  return groups;
}

StarMilestoneTemplate* StarMilestonesSystem::GetMilestoneForTotalStars(int totalStars) {
  StarMilestoneTemplate* reached = nullptr;
  for (StarMilestoneTemplate* milestone : milestones->StarMilestones())
    if (milestone->starsRequired <= totalStars) reached = milestone;
  return reached;
}

const StarMilestoneGroup* StarMilestonesSystem::GetVenueGroupForTotalStars(int totalStars) {
  const StarMilestoneGroup* reached = nullptr;
  for (const StarMilestoneGroup& group : MilestoneGroups())
    if (group.StarsRequired <= totalStars && group.GetVenueReward()) reached = &group;
  return reached;
}

const StarMilestoneGroup* StarMilestonesSystem::FindStarMilestoneGroupForVenue(const VenueTemplate* venue) {
  for (const StarMilestoneGroup& group : MilestoneGroups())
    if (const auto* reward = group.GetVenueReward(); venue && reward && reward->Venue_id == venue->id) return &group;
  return nullptr;
}

const StarMilestoneGroup* StarMilestonesSystem::FindNextVenueMilestone(const StarMilestoneGroup* from) {
  while (from && !from->GetVenueReward()) from = from->NextGroup;
  return from;
}

config::BadgeTemplate* StarMilestonesSystem::FindPreviousBadge(const VenueTemplate* venue) {
  config::BadgeTemplate* badge = nullptr;
  for (const VenueTemplate* earlier : milestones->SortedVenues()) {
    if (earlier == venue) return badge;
    if (earlier->badge()) badge = earlier->badge();
  }
  return nullptr;
}

bool StarMilestonesSystem::MilestoneHasNewVenue(const StarMilestoneTemplate* milestone) {
  const VenueTemplate* venue = UserStarMilestones::VenueOf(milestone);
  return venue && venue != milestones->CurrentVenue();
}

StarMilestoneTemplate* StarMilestonesSystem::GetFirstClaimableMilestone(int upToStars) {
  for (StarMilestoneTemplate* milestone : milestones->StarMilestones())
    if (milestone->starsRequired <= upToStars &&
        milestones->GetMilestoneStatus(*milestone) == UserStarMilestones::MilestoneState::Claimable &&
        starMilestoneBoxes->GachaBoxCanBeClaimed(milestone))
      return milestone;
  return nullptr;
}

StarMilestonesSystem::RewardListAndNextVenue StarMilestonesSystem::CalcRewardListBetweenVenues(
    const VenueTemplate* currentVenue) {
  const StarMilestoneGroup* group = FindStarMilestoneGroupForVenue(currentVenue);
  RewardListAndNextVenue found{.FoundCurrentVenue = group != nullptr};
  for (group = group ? group->NextGroup : nullptr; group && !group->GetVenueReward(); group = group->NextGroup)
    found.Groups.push_back(group);
  found.NextVenueGroup = group;
  return found;
}

void StarMilestonesSystem::Cmd_SendUnlockMilestoneAnalyticEvent(const StarMilestoneTemplate& reached) {
  if (!analytics->Enabled || !reached.reward || UserStarMilestones::VenueOf(&reached)) return;
  const StarMilestoneTemplate* deluxe =
      gameConfig->DeluxeModeSettings ? gameConfig->DeluxeModeSettings->FeatureUnlocksAtStarMilestone() : nullptr;
  auto event = New<VexorAnalyticEvent>(AnalyticsNames::UnlockEvent);
  event->Add(AnalyticsNames::RewardSource, "StarRoad")
      .Add(AnalyticsNames::Item, reached.idLabel)
      .Add(AnalyticsNames::ItemQuantity, 1);
  event->Add(AnalyticsNames::ModeUnlock, deluxe && deluxe->starsRequired == reached.starsRequired ? "Deluxe" : "");
  if (const VenueTemplate* venue = milestones->GetHighestUnlockedVenueTemplate())
    event->Add(AnalyticsNames::Venue_ID, venue->id);
  currencies->AddCommonCurrenciesToAnalyticEvent(*event);
  analytics->Track(event);
}

}  // namespace lumaro::logic
