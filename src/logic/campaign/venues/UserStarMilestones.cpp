#include "logic/campaign/venues/UserStarMilestones.h"

#include "logic/campaign/venues/UserStarMilestoneGachaBoxes.h"
#include "logic/campaign/venues/VenueUnlockedTransactionStep.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/requirements/GameConfigMetaLogicExtensions.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "logic/utilities/Queries.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/game.h"
#include "model/config/rewards.h"

namespace lumaro::logic {

// ---- The road

VenueTemplate* UserStarMilestones::VenueOf(const StarMilestoneTemplate* milestone) {
  const auto* reward = milestone ? As<config::VenueRewardTemplate>(milestone->reward) : nullptr;
  return reward ? reward->Venue() : nullptr;
}

const std::vector<StarMilestoneTemplate*>& UserStarMilestones::StarMilestones() {
  if (!starMilestones) {
    const config::StarMilestoneConfigTemplate* settings = gameConfig->StarMilestoneConfig.get();
    starMilestones = GameConfigMetaLogicExtensions::GetStarMilestoneTemplatesForABGroups(
        settings ? settings->activeAbGroups : std::vector<std::string>(), gameConfig->StarMilestones);
    if (const StarMilestoneTemplate* last = settings ? settings->maxVisibleRank() : nullptr)
      std::erase_if(*starMilestones, [&](auto* milestone) { return milestone->starsRequired > last->starsRequired; });
  }
  return *starMilestones;
}

std::vector<VenueUnlockInfo> UserStarMilestones::GetSortedVenueUnlockData(
    const std::vector<StarMilestoneTemplate*>& starMilestones) {
  std::vector<VenueUnlockInfo> venues;
  for (StarMilestoneTemplate* milestone : starMilestones)
    if (VenueTemplate* venue = VenueOf(milestone)) venues.push_back({milestone, venue, milestone->starsRequired});
  return venues;
}

const std::vector<VenueUnlockInfo>& UserStarMilestones::SortedVenueUnlockData() {
  if (!sortedVenueUnlockData) sortedVenueUnlockData = GetSortedVenueUnlockData(StarMilestones());
  return *sortedVenueUnlockData;
}

const std::vector<VenueTemplate*>& UserStarMilestones::SortedVenues() {
  if (!sortedVenues) {
    sortedVenues.emplace();
    for (const VenueUnlockInfo& info : SortedVenueUnlockData()) sortedVenues->push_back(info.Venue);
  }
  return *sortedVenues;
}

VenueTemplate* UserStarMilestones::HighestVenueInGame() {
  return SortedVenues().empty() ? nullptr : SortedVenues().back();
}

StarMilestoneTemplate* UserStarMilestones::GetStarMilestoneTemplateForVenue(const VenueTemplate* venue) {
  StarMilestoneTemplate* found = nullptr;
  for (const VenueUnlockInfo& info : SortedVenueUnlockData())
    if (venue && info.Venue == venue) found = info.Milestone;  // if the road contains it twice, the later one counts
  return found;
}

int UserStarMilestones::GetStarsRequiredForVenue(const VenueTemplate* venue) {
  const StarMilestoneTemplate* milestone = GetStarMilestoneTemplateForVenue(venue);
  return milestone ? milestone->starsRequired : 0;
}

std::vector<StarMilestoneTemplate*> UserStarMilestones::GetNewMilestones(int oldValue, int newValue) {
  std::vector<StarMilestoneTemplate*> reached;
  for (StarMilestoneTemplate* milestone : StarMilestones())
    if (oldValue < milestone->starsRequired && milestone->starsRequired <= newValue) reached.push_back(milestone);
  return reached;
}

// ---- The player's position

UserStarMilestones::MilestoneState UserStarMilestones::GetMilestoneStatus(
    const StarMilestoneTemplate& milestone) const {
  return GetMilestoneStatusForNumStars(milestone, currencies->ActualStarCurrencyAmount());
}

UserStarMilestones::MilestoneState UserStarMilestones::GetMilestoneStatusForNumStars(
    const StarMilestoneTemplate& milestone, int forStars) const {
  if (forStars < milestone.starsRequired) return MilestoneState::Locked;
  return HasClaimed(&milestone) ? MilestoneState::Claimed : MilestoneState::Claimable;
}

bool UserStarMilestones::HasClaimed(const StarMilestoneTemplate* milestone) const {
  if (!milestone || !Contains(data->claimedMilestones_id, milestone->id)) return false;
  const VenueTemplate* venue = VenueOf(milestone);
  return !venue || HasSeenVenueReward(venue);
}

bool UserStarMilestones::HasSeenVenueReward(const VenueTemplate* venue) const {
  if (!venue) return false;
  return !AnyOf(transactions->GetUnseenSteps<VenueUnlockedTransactionStep>(), [&](auto* step) {
    return step->StepTO->venue_id == venue->id;
  });
}

VenueTemplate* UserStarMilestones::CurrentVenue() {
  if (VenueTemplate* venue = data->currentVenue()) return venue;
  return SortedVenues().empty() ? nullptr : SortedVenues().front();
}

VenueTemplate* UserStarMilestones::GetHighestUnlockedVenueTemplate() {
  VenueTemplate* highest = nullptr;
  // An author can add a venue in front of those that the player has reached.
  for (const VenueUnlockInfo& info : SortedVenueUnlockData())
    if (Contains(data->claimedMilestones_id, info.Milestone->id)) highest = info.Venue;
  return highest;
}

bool UserStarMilestones::GetIsInLastVenueMilestone() {
  return HighestVenueInGame() && HighestVenueInGame() == CurrentVenue();
}

// ---- Changes

void UserStarMilestones::SetCurrentVenue(VenueTemplate& venue) {
  data->set_currentVenue(&venue);
  data->set_venueReachedTime(time->Timestamp());
}

// A venue replaces the current one only if it needs more stars.
void UserStarMilestones::OnVenueReached(VenueTemplate* venue) {
  auto starsFor = [&](const VenueTemplate* which) {
    const StarMilestoneTemplate* milestone = GetStarMilestoneTemplateForVenue(which);
    return milestone ? milestone->starsRequired : -1;
  };
  if (!venue || starsFor(venue) <= starsFor(data->currentVenue())) return;
  events->Dispatch(VenueUnlockedEvent{venue});
  SetCurrentVenue(*venue);
}

void UserStarMilestones::OnVenueRewardClaimed(
    VenueTemplate& venue, Transaction* transaction, TransactionStep* parentStep, model::RewardSource source) {
  OnVenueReached(&venue);
  if (transaction) transaction->AddStep(New<VenueUnlockedTransactionStep>(data->Root(), venue.id), parentStep, source);
}

// The venue may have left the road since the last session.
void UserStarMilestones::Cmd_OnSessionStarted() {
  if (data->currentVenue_id != 0 && !GetStarMilestoneTemplateForVenue(data->currentVenue()))
    data->set_currentVenue(GetHighestUnlockedVenueTemplate());
}

void UserStarMilestones::Cmd_RecalculateMilesStonesDueToStarLoss() {
  int stars = currencies->ActualStarCurrencyAmount();
  std::erase_if(data->claimedMilestones_id, [&](std::uint32_t id) {
    const StarMilestoneTemplate* milestone = gameConfig->StarMilestones.ById(id);
    return milestone && milestone->starsRequired > stars;
  });
  VenueTemplate* reached = nullptr;
  for (const VenueUnlockInfo& info : SortedVenueUnlockData())
    if (info.StarsRequired <= stars) reached = info.Venue;
  if (reached) Cmd_ForceSetCurrentVenueDueToMigration(*reached);
  storedBoxes->Cmd_ForgetGachaBoxesAboveMyStar(stars);
}

bool UserStarMilestones::IsReached(const Transaction& transaction) {
  for (const auto* step : transaction.FindStepsForType<VenueUnlockedTransactionStep>(YesNoAny::No)) {
    const StarMilestoneTemplate* milestone = GetStarMilestoneTemplateForVenue(step->Venue());
    if (!milestone || GetMilestoneStatus(*milestone) == MilestoneState::Locked) return false;
  }
  return true;
}

void UserStarMilestones::Cmd_SanitiseVenueUnlockedTransactions() {
  std::vector<Ref<Transaction>> all = transactions->UnSeenTransactions();
  for (auto& transaction : all)
    if (!IsReached(*transaction)) transactions->TransactionHasBeenSeen(transaction);
}

}  // namespace lumaro::logic
