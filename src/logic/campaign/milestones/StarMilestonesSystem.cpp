#include "logic/campaign/milestones/StarMilestonesSystem.h"

#include "logic/analytics/IVexorAnalytics.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/boxes/CasesSystem.h"
#include "logic/campaign/milestones/StarMilestoneGachaBoxSystem.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
#include "logic/campaign/venues/VenueUnlockedTransactionStep.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/profile/ProgressSteps.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/config/rewards.h"
#include "model/vantor.model/rewards.h"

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

// ---- Rewards

VexorResult StarMilestonesSystem::Cmd_ClaimMilestone(
    StarMilestoneTemplate* milestone, Transaction* transaction, TransactionStep* parentStep, RewardSource source) {
  if (!milestone) return VexorResult::CreateFail(ErrorCodes::NullObject, "audit.milestone is null.");
  const auto state = milestones->GetMilestoneStatus(*milestone);
  if (state == UserStarMilestones::MilestoneState::Claimed)
    return VexorResult::CreateFail(
        ErrorCodes::StarMilestone_AlreadyClaimed, Concat("Already claimed ", milestone->idLabel));
  if (state == UserStarMilestones::MilestoneState::Locked)
    return VexorResult::CreateFail(
        ErrorCodes::StarMilestone_NotEnoughStars, Concat("Not enough stars to claim ", milestone->idLabel));
  if (starMilestoneBoxes->NeedsMoreWishes(*milestone))
    return VexorResult::CreateFail(
        ErrorCodes::NotEnoughLikedSongs, Concat("Not enough liked songs to open the box of ", milestone->idLabel));

  Ref<Transaction> own;
  if (!transaction) {
    own = rewardSystem->CreateTransaction(source = RewardSource::StarMilestone);
    transaction = own.get();
  }
  if (source != RewardSource::SongEnd)
    transaction->Analytics_RewardSourceString =
        UserStarMilestones::VenueOf(milestone) ? "StarRoad" : milestone->idLabel;
  transaction->Analytics_AddBalances = true;
  transaction->SetAnalyticsOptionsForType(
      TypeOf<SongAddedTransactionStep>(), {.RewardSourceUseParentStepIdentifier = true});
  transaction->SetCustomAnalyticSourceForType(TypeOf<VenueUnlockedTransactionStep>(), "StarRoad");

  milestones->Cmd_SetClaimed(*milestone);
  if (starMilestoneBoxes->HasGachaBoxReward(milestone))
    starMilestoneBoxes->Cmd_GachaBoxClaimed(*milestone, *transaction, nullptr, source);
  else if (milestone->reward) {
    // No box was stored if the player had won every song when they reached the milestone.
    const Ptr<config::BaseRewardTemplate> other = starMilestoneBoxes->FindReplacement(*milestone);
    const auto& reward = other ? other : milestone->reward;
    rewardSystem->AddRewardFromTemplate(reward.get(), transaction, parentStep, {}, source);
  }
  if (UserStarMilestones::VenueOf(milestone)) {
    campaignGachaBoxes->Cmd_RefreshAnyVenueBoxes();
    for (auto step : progress->VenueReached) step(*container);
  }
  if (own) own->Complete();
  events->Dispatch(ClaimStarMilestoneEvent{milestone, AuditHelpers::GetBalanceChanges(transaction)});
  return VexorResult::CreateSuccess();
}

// Returns a milestone that the player has reached, but whose box they have not got yet.
StarMilestoneTemplate* StarMilestonesSystem::FindMilestoneWithoutBox() {
  for (StarMilestoneTemplate* milestone : milestones->StarMilestones())
    if (milestones->GetMilestoneStatus(*milestone) == UserStarMilestones::MilestoneState::Claimable &&
        BaseRewardTemplateExtensions::GetBoxRewarded(milestone->reward.get()) &&
        !starMilestoneBoxes->HasGachaBoxReward(milestone))
      return milestone;
  return nullptr;
}

// An author can ask for more stars than the player had when they reached a milestone, or remove it. The player gets its
// box now. But if the milestone only has another id, its box stays there. A player who has claimed the milestone before
// has reached its stars once more, and loses the second box.
void StarMilestonesSystem::Cmd_GiveBoxesOfMovedMilestones() {
  std::vector<Ptr<model::StarMilestoneGachaBoxTO>> moved;
  for (auto& entry : storedBoxes->GetBoxData()) {
    const StarMilestoneTemplate* milestone = entry.starMilestone();
    if (!milestone || milestones->HasClaimed(milestone) ||
        milestones->GetMilestoneStatus(*milestone) == UserStarMilestones::MilestoneState::Locked)
      moved.push_back(&entry);
  }
  for (const auto& entry : moved) {
    storedBoxes->Cmd_Remove(*entry);
    const StarMilestoneTemplate* milestone = entry->starMilestone();
    if (milestones->HasClaimed(milestone)) continue;
    const StarMilestoneTemplate* successor = milestone ? nullptr : FindMilestoneWithoutBox();
    if (milestone) milestones->Cmd_SetClaimed(*milestone);
    if (successor) storedBoxes->Cmd_StoreGachaBox(*successor, entry->gachaBox);
    else if (entry->gachaBox && entry->gachaBox->box()) GiveBox(entry->gachaBox);
  }
}

void StarMilestonesSystem::GiveBox(Ptr<model::GachaBoxTO> box) {
  const Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::StarMilestone);
  if (BoxTests::IsFilledWhenOpened(box->box())) {
    auto reward = New<config::GachaBoxRewardTemplate>(gameConfig->Root());
    reward->GachaBox_id = box->box_id;
    rewardSystem->AddRewardFromTemplate(rewardSystem->FindRewardToGive(*reward).get(), transaction.get());
  } else {
    auto reward = New<model::GachaBoxRewardTO>(gameConfig->Root());
    reward->GachaBox = box;
    rewardSystem->AddRewardFromTO(*reward, transaction.get());
  }
  transaction->CompleteForHome();
}

void StarMilestonesSystem::Cmd_GiveMissedRewards() {
  int stars = currencies->ActualStarCurrencyAmount();
  bool hasChanged = false;
  for (StarMilestoneTemplate* milestone : milestones->StarMilestones()) {
    if (milestone->starsRequired > stars) break;
    if (milestones->HasClaimed(milestone)) continue;
    bool isQuiet = As<config::CurrencyRewardTemplate>(milestone->reward) || UserStarMilestones::VenueOf(milestone);
    hasChanged |=
        isQuiet ? ClaimQuietly(*milestone) : starMilestoneBoxes->Cmd_EnsureRewardsGeneratedForMilestone(*milestone);
  }
  if (hasChanged) cases->ClearCaches();
}

bool StarMilestonesSystem::ClaimQuietly(StarMilestoneTemplate& milestone) {
  Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::StarMilestone);
  if (!Cmd_ClaimMilestone(&milestone, transaction.get(), nullptr, RewardSource::StarMilestone).IsSuccessful())
    return false;
  transactions->MarkAllTransactionStepsSeen(*transaction);
  return true;
}

void StarMilestonesSystem::Cmd_EnsureMilestoneGachaBoxesAreGenerated() {
  int stars = currencies->ActualStarCurrencyAmount();
  for (StarMilestoneTemplate* milestone : milestones->StarMilestones())
    if (milestone->starsRequired <= stars && !milestones->HasClaimed(milestone))
      starMilestoneBoxes->Cmd_EnsureRewardsGeneratedForMilestone(*milestone);
}

void StarMilestonesSystem::Cmd_CalculateMilestoneChanges(Transaction& transaction, int starsBefore, int starsNow) {
  std::vector<StarMilestoneTemplate*> reached = milestones->GetNewMilestones(starsBefore, starsNow);
  for (StarMilestoneTemplate* milestone : reached) {
    if (!UserStarMilestones::VenueOf(milestone)) continue;
    VexorResult claimed = Cmd_ClaimMilestone(milestone, &transaction, nullptr, RewardSource::SongEnd);
    // It was claimed before the player lost stars.
    if (!claimed.IsSuccessful()) Logger::Log("Venue not claimed:", claimed.ErrorMessage);
    starMilestoneBoxes->Cmd_CheckExistingBoxesAreValid();
    campaignGachaBoxes->Cmd_NewVenueUnlocked();
    deluxeBeatmaps->Cmd_NewVenueUnlocked();
  }
  for (StarMilestoneTemplate* milestone : reached) {
    Cmd_SendUnlockMilestoneAnalyticEvent(*milestone);
    // Also if the player has claimed it before, because games of older versions draw a box here. The next session
    // removes it.
    starMilestoneBoxes->Cmd_ReachedStarMilestone(*milestone);
    cases->ClearCaches();
  }
}

}  // namespace lumaro::logic
