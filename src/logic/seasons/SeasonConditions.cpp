#include "logic/features/FeatureFlags.h"
#include "logic/profile/UserLocalisedCampaigns.h"
#include "logic/seasons/SeasonKinds.h"
#include "logic/seasons/UserSeasons.h"

namespace lumaro::logic {

static Answer CheckSeasonState(const Question& ask, const config::RequireSeasonState& item) {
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

std::span<const Condition> SeasonConditions() {
  static constexpr Condition kConditions[] = {On<CheckSeasonState>()};
  return kConditions;
}

}  // namespace lumaro::logic
