#include "logic/campaign/CampaignKinds.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/gates/HardGates.h"
#include "logic/campaign/grades/UserGrades.h"
#include "logic/campaign/milestones/StarMilestonesSystem.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/VexorPlayerData.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/profile/UserLocalisedCampaigns.h"
#include "logic/utilities/Queries.h"
#include "logic/utilities/VantorTime.h"

namespace lumaro::logic {

// Up to this version, a box counted as opening until it was opened.
static constexpr int kLastVersionWithoutCountdownEnd = 18;

// One slot in one of the requested states suffices. If no state is requested, only the counters matter.
static Answer CheckCampaignBoxProgress(const Question& ask, const config::RequireCampaignBoxProgress& item) {
  const auto& slots = ask.Ask<UserCampaignGachaBoxSlots>().Data();
  int allocated = item.allocatedBoxesMustBeWishlist ? slots.numWishlistBoxesAllocated : slots.numBoxesAllocated;
  if (!ComparisonUtils::Compare(
          item.numBoxesOpenedComparer, ask.Ask<UserCurrencies>().NumGoldDiscBoxesOpened(), item.numBoxesOpened) ||
      !ComparisonUtils::Compare(item.numBoxesAllocatedComparer, allocated, item.numBoxesAllocated))
    return false;

  const auto& boxes = ask.Ask<CampaignGachaBoxesSystem>();
  DateTime now = ask.Ask<IVexorTime>().ExecutionTimestamp();
  const auto* specificBox = item.specificBox();
  const auto* specificSlot = item.specificSlot();
  const bool wantsState = specificBox || item.notReadyToOpen || item.readyToOpen || item.isOpening || item.readyToClaim;
  bool isExamined = false;
  for (const auto& slot : slots.slots) {
    const auto* which = slot.template_();
    if (!which || (specificSlot && specificSlot != which)) continue;
    isExamined |= wantsState;
    if (specificBox && (!slot.gachaBox || slot.gachaBox->box() != specificBox)) continue;
    bool canBegin = boxes.CanCountdownBegin(*which, now);
    bool knowsEnd = ask.Ask<VexorPlayerData>().GameLogicVersion() > kLastVersionWithoutCountdownEnd;
    if ((item.notReadyToOpen && !slot.countingDown && !canBegin) || (item.readyToOpen && canBegin) ||
        (item.isOpening && (knowsEnd ? boxes.IsCountingDown(*which, now) : slot.countingDown)) ||
        (item.readyToClaim && boxes.CanBeClaimed(*which, now)))
      return true;
  }
  return !isExamined;
}

static Answer CheckStarMilestone(const Question& ask, const config::RequireStarMilestone& item) {
  int stars = ask.Ask<UserGrades>().TotalStarsEarned();
  if (item.orExactStarCount > 0 && !ComparisonUtils::Compare(item.comparer, stars, item.orExactStarCount)) return false;
  const StarMilestoneTemplate* wanted = item.starMilestone();
  if (!wanted) return true;
  if (item.milestoneStarAdjustment != 0)
    return ComparisonUtils::Compare(item.comparer, stars, wanted->starsRequired + item.milestoneStarAdjustment);
  const StarMilestoneTemplate* reached = ask.Ask<StarMilestonesSystem>().GetMilestoneForTotalStars(stars);
  if (!reached)
    Logger::ErrorCh("StarMilestonesSystem", ErrorCodes::StarMilestone_Missing,
                    "Couldn't find milestone for number of stars:", stars);
  return ComparisonUtils::Compare(item.comparer, reached ? reached->starsRequired : stars, wanted->starsRequired);
}

static Answer CheckHardGate(const Question& ask, const config::RequireHardGate& item) {
  const HardGates& gates = ask.Ask<HardGates>();
  return ComparisonUtils::Matches(item.requiresPassActive, gates.HasActiveHardGatePassNow()) &&
         ComparisonUtils::Matches(item.shopBundleEnabled, gates.HardGatePassShopBundleEnabled()) &&
         ComparisonUtils::Matches(item.hardGatedNow, gates.IsUserHardGated()) &&
         ComparisonUtils::Matches(item.canEverBeHardGated, gates.UserCampaignCanGetIntoHardGateSituation()) &&
         ComparisonUtils::Matches(item.softgateActive, gates.SoftgateActive()) &&
         ComparisonUtils::Compare(
             item.activePassTimeLeftComparer, gates.HardGatePassTimeLeft(), item.activePassTimeLeft());
}

static Answer CheckRecordBoxTotalizer(const Question& ask, const config::RequireRecordBoxTotalizer& item) {
  return ComparisonUtils::Compare(
      item.numBoxesOpenedComparer, ask.Ask<UserCurrencies>().NumGoldDiscBoxesOpened(), item.numBoxesOpened);
}

static Answer CheckVenueGachaBoxesSinceNewVenue(
    const Question& ask, const config::RequireVenueGachaBoxesSinceNewVenue& item) {
  return ComparisonUtils::Compare(
      item.ValueComparer, ask.Ask<UserCampaignGachaBoxSlots>().GetNumVenueBoxesOpenedSinceVenueUnlock(), item.Value);
}

static Answer CheckNextCampaignGachaBox(const Question& ask, const config::RequireNextCampaignGachaBox& item) {
  return AnyOf(ask.Ask<CampaignGachaBoxesSystem>().GetActiveSlots(), [&](auto& slot) {
    return slot.gachaBox && Contains(item.RequiredGachaBoxes_id, slot.gachaBox->box_id);
  });
}

static Answer CheckClaimableJourneyReward(const Question& ask, const config::RequireClaimableJourneyReward&) {
  return ask.Ask<StarMilestonesSystem>().HasAnyRewardToClaim(ask.Ask<UserCurrencies>().ActualStarCurrencyAmount());
}

static Answer CheckInLastVenueMilestone(const Question& ask, const config::RequireInLastVenueMilestone&) {
  return ask.Ask<UserStarMilestones>().GetIsInLastVenueMilestone();
}

static Answer CheckTotalMedalScoreMilestone(const Question&, const config::RequireTotalMedalScoreMilestone&) {
  return false;
}

static Answer CheckLocalisedCampaign(const Question& ask, const config::RequireLocalisedCampaign& item) {
  const auto& campaigns = ask.Ask<UserLocalisedCampaigns>();
  return (!item.Campaign() || item.Campaign() == campaigns.GetCurrentCampaign()) &&
         (item.BaseLocation.empty() || item.BaseLocation == campaigns.GetBaseLocation()) &&
         (item.ActiveLocation.empty() || item.ActiveLocation == campaigns.GetActiveLocation());
}

static Answer CheckTimeInCurrentVenue(const Question& ask, const config::RequireTimeInCurrentVenue& item) {
  return ComparisonUtils::Compare(
      item.comparer, ask.Now(), ask.Ask<UserStarMilestones>().CurrentVenueReachedTime() + item.duration());
}

std::span<const Condition> ProgressConditions() {
  static constexpr Condition kConditions[] = {
      On<CheckRecordBoxTotalizer>(),   On<CheckCampaignBoxProgress>(),      On<CheckVenueGachaBoxesSinceNewVenue>(),
      On<CheckNextCampaignGachaBox>(), On<CheckClaimableJourneyReward>(),   On<CheckInLastVenueMilestone>(),
      On<CheckStarMilestone>(),        On<CheckTotalMedalScoreMilestone>(), On<CheckHardGate>(),
      On<CheckLocalisedCampaign>(),    On<CheckTimeInCurrentVenue>(),
  };
  return kConditions;
}

}  // namespace lumaro::logic
