#include "logic/boxes/CampaignGachaBoxesSystem.h"
#include "logic/features/FeatureFlags.h"
#include "logic/gates/HardGates.h"
#include "logic/milestones/StarMilestonesSystem.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/VexorPlayerData.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/profile/UserGrades.h"
#include "logic/profile/UserLocalisedCampaigns.h"
#include "logic/requirements/Conditions.h"
#include "logic/seasons/UserSeasons.h"
#include "logic/utilities/Queries.h"
#include "logic/utilities/VantorTime.h"

namespace lumaro::logic {

// Older versions counted a box as opening until it was opened.
static constexpr int kLastVersionWithoutCountdownEnd = 18;

// Any slot in any of the wanted states will do. Asked for no state, the counters alone decide.
static Answer CampaignBoxProgress(const Question& ask, const config::RequireCampaignBoxProgress& item) {
  const auto& slots = ask.Ask<UserCampaignGachaBoxSlots>().Data();
  int allocated = item.allocatedBoxesMustBeWishlist ? slots.numWishlistBoxesAllocated : slots.numBoxesAllocated;
  if (!ComparisonUtils::Compare(
          item.numBoxesOpenedComparer, ask.Ask<UserCurrencies>().NumGoldDiscBoxesOpened(), item.numBoxesOpened) ||
      !ComparisonUtils::Compare(item.numBoxesAllocatedComparer, allocated, item.numBoxesAllocated))
    return false;

  const auto& boxes = ask.Ask<CampaignGachaBoxesSystem>();
  DateTime now = ask.Ask<IVexorTime>().ExecutionTimestamp();
  bool wantsState =
           item.specificBox_id != 0 || item.notReadyToOpen || item.readyToOpen || item.isOpening || item.readyToClaim,
       isExamined = false;
  for (const auto& slot : slots.slots) {
    const auto* which = slot.template_();
    if (!which || (item.specificSlot_id != 0 && item.specificSlot_id != slot.template_id)) continue;
    isExamined |= wantsState;
    if (item.specificBox_id != 0 && (!slot.gachaBox || slot.gachaBox->box_id != item.specificBox_id)) continue;
    bool canBegin = boxes.CanCountdownBegin(*which, now);
    bool knowsEnd = ask.Ask<VexorPlayerData>().GameLogicVersion() > kLastVersionWithoutCountdownEnd;
    if ((item.notReadyToOpen && !slot.countingDown && !canBegin) || (item.readyToOpen && canBegin) ||
        (item.isOpening && (knowsEnd ? boxes.IsCountingDown(*which, now) : slot.countingDown)) ||
        (item.readyToClaim && boxes.CanBeClaimed(*which, now)))
      return true;
  }
  return !isExamined;
}

static Answer StarMilestoneReached(const Question& ask, const config::RequireStarMilestone& item) {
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

static Answer HardGate(const Question& ask, const config::RequireHardGate& item) {
  const HardGates& gates = ask.Ask<HardGates>();
  return ComparisonUtils::Matches(item.requiresPassActive, gates.HasActiveHardGatePassNow()) &&
         ComparisonUtils::Matches(item.shopBundleEnabled, gates.HardGatePassShopBundleEnabled()) &&
         ComparisonUtils::Matches(item.hardGatedNow, gates.IsUserHardGated()) &&
         ComparisonUtils::Matches(item.canEverBeHardGated, gates.UserCampaignCanGetIntoHardGateSituation()) &&
         ComparisonUtils::Matches(item.softgateActive, gates.SoftgateActive()) &&
         ComparisonUtils::Compare(
             item.activePassTimeLeftComparer, gates.HardGatePassTimeLeft(), item.activePassTimeLeft());
}

static Answer SeasonState(const Question& ask, const config::RequireSeasonState& item) {
  UserSeasons& seasons = ask.Ask<UserSeasons>();
  using enum config::ComparisonOperator;
  if (!ComparisonUtils::Matches(item.featureEnabled, ask.Ask<FeatureFlags>().SeasonsEnabled()) ||
      !ComparisonUtils::Matches(item.seasonActive, seasons.ActiveSeason()))
    return false;
  bool knowsCampaign = ask.Ask<UserLocalisedCampaigns>().HasCurrentCampaign();
  if (item.seasonAvailable != config::YesNoAny::Any &&
      (!knowsCampaign || !ComparisonUtils::Matches(item.seasonAvailable, seasons.FindSeasonNow())))
    return false;
  bool asksOfActive = item.timeLeftComparison != None || item.levelIndexComparison != None;
  return ComparisonUtils::Matches(item.activeSeasonShouldChangeNow, seasons.ShouldChangeSeasonNow()) &&
         ComparisonUtils::Matches(item.premiumPassActive, seasons.PremiumPassActive()) &&
         (!asksOfActive || seasons.ActiveSeason()) &&
         ComparisonUtils::Compare(item.timeLeftComparison, seasons.ActiveSeasonTimeLeft(), item.timeLeft()) &&
         ComparisonUtils::Compare(item.levelIndexComparison, seasons.LevelIndex(), item.levelIndex) &&
         ComparisonUtils::Compare(item.totalPointsComparison, seasons.SeasonPoints(), item.totalPoints);
}

std::span<const Condition> ProgressConditions() {
  static constexpr Condition kConditions[] = {
      On<config::RequireRecordBoxTotalizer>([](auto& ask, auto& item) {
        return ComparisonUtils::Compare(
            item.numBoxesOpenedComparer, ask.template Ask<UserCurrencies>().NumGoldDiscBoxesOpened(),
            item.numBoxesOpened);
      }),
      On<config::RequireCampaignBoxProgress>([](auto& ask, auto& item) { return CampaignBoxProgress(ask, item); }),
      On<config::RequireVenueGachaBoxesSinceNewVenue>([](auto& ask, auto& item) {
        return ComparisonUtils::Compare(
            item.ValueComparer, ask.template Ask<UserCampaignGachaBoxSlots>().GetNumVenueBoxesOpenedSinceVenueUnlock(),
            item.Value);
      }),
      On<config::RequireNextCampaignGachaBox>([](auto& ask, auto& item) {
        return AnyOf(ask.template Ask<CampaignGachaBoxesSystem>().GetActiveSlots(), [&](auto& slot) {
          return slot.gachaBox && Contains(item.RequiredGachaBoxes_id, slot.gachaBox->box_id);
        });
      }),
      On<config::RequireClaimableJourneyReward>([](auto& ask, auto&) {
        return ask.template Ask<StarMilestonesSystem>().HasAnyRewardToClaim(
            ask.template Ask<UserCurrencies>().ActualStarCurrencyAmount());
      }),
      On<config::RequireInLastVenueMilestone>([](auto& ask, auto&) {
        return ask.template Ask<UserStarMilestones>().GetIsInLastVenueMilestone();
      }),
      On<config::RequireStarMilestone>([](auto& ask, auto& item) { return StarMilestoneReached(ask, item); }),
      On<config::RequireTotalMedalScoreMilestone>([](auto&, auto&) { return false; }),  // nobody reaches those any more
      On<config::RequireHardGate>([](auto& ask, auto& item) { return HardGate(ask, item); }),
      On<config::RequireSeasonState>([](auto& ask, auto& item) { return SeasonState(ask, item); }),
      On<config::RequireLocalisedCampaign>([](auto& ask, auto& item) {
        const auto& campaigns = ask.template Ask<UserLocalisedCampaigns>();
        return (!item.Campaign() || item.Campaign() == campaigns.GetCurrentCampaign()) &&
               (item.BaseLocation.empty() || item.BaseLocation == campaigns.GetBaseLocation()) &&
               (item.ActiveLocation.empty() || item.ActiveLocation == campaigns.GetActiveLocation());
      }),
      On<config::RequireTimeInCurrentVenue>([](auto& ask, auto& item) {
        return ComparisonUtils::Compare(
            item.comparer, ask.Now(),
            ask.template Ask<UserStarMilestones>().CurrentVenueReachedTime() + item.duration());
      }),
  };
  return kConditions;
}

}  // namespace lumaro::logic
