#include "logic/seasons/UserSeasons.h"

#include "logic/analytics/IVexorAnalytics.h"
#include "logic/campaign/boxes/AdTotaliserSystem.h"
#include "logic/features/FeatureFlags.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/profile/UserRoosters.h"
#include "logic/requirements/Requirements.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/utilities/Queries.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/game.h"
#include "model/config/milestones.h"
#include "model/config/scoring.h"

namespace lumaro::logic {

using Pointer = UserSeasons::LevelRewardPointer;

LiveOpsSeasonLevel* UserSeasons::GetLevelByIndex(const LiveOpsSeasonTemplate* season, int levelIndex) {
  return season && levelIndex >= 0 && std::size_t(levelIndex) < season->levels.size()
             ? &season->levels[std::size_t(levelIndex)]
             : nullptr;
}

config::BaseRewardTemplate* Pointer::GetReward() const {
  const LiveOpsSeasonLevel* level = Level();
  return !level ? nullptr
         : RewardType == UserSeasons::RewardType::Premium
             ? level->premiumReward.get()
             : level->freeReward.get();
}
std::uint32_t Pointer::GetLevelIdForStorage() const {
  return Level() && Level()->migratedID != 0 ? Level()->migratedID : std::uint32_t(LevelIndex);
}

// ---- The current season

bool UserSeasons::IsRequirementsMet() const { return requirements->IsRequirementsMet(settings->requirement.get()); }
bool UserSeasons::SeasonEnabled() {
  if (!wasEnabledBefore) wasEnabledBefore = featureFlags->SeasonsEnabled() && IsRequirementsMet();
  return wasEnabledBefore;
}
TimeSpan UserSeasons::ActiveSeasonTimeLeft() {
  return ActiveSeason() ? ActiveSeason()->endTime() - time->Timestamp() : TimeSpan();
}
LiveOpsSeasonTemplate* UserSeasons::FindSeasonNow() { return FindSeasonAtTime(time->Timestamp()); }

LiveOpsSeasonTemplate* UserSeasons::FindSeasonAtTimeWithoutRequirementChecks(DateTime when) const {
  if (featureFlags->SeasonsEnabled())
    for (LiveOpsSeasonTemplate& season : seasonConfig->Seasons)
      if (season.enabled && season.startTime() <= when && when < season.endTime()) return &season;
  return nullptr;
}

LiveOpsSeasonTemplate* UserSeasons::FindSeasonNowOrUpcoming() {
  LiveOpsSeasonTemplate* found = nullptr;
  if (SeasonEnabled())
    for (LiveOpsSeasonTemplate& season : seasonConfig->Seasons)
      if (season.enabled && season.endTime() >= time->Timestamp() && (!found || season.endTime() < found->endTime()))
        found = &season;
  return found;
}

// ---- Levels

config::CurrencyDefinition* UserSeasons::SeasonPointsCurrency() const { return settings->pointsCurrency(); }
int UserSeasons::SeasonPoints() { return ActiveSeason() ? currencies->GetActualValue(SeasonPointsCurrency()) : 0; }
std::optional<int> UserSeasons::FirstBonusLevel() {
  return ActiveSeason() && ActiveSeason()->firstBonusLevel > 0
             ? std::optional(ActiveSeason()->firstBonusLevel)
             : std::nullopt;
}
int UserSeasons::LastReachableLevelIndex() {
  const std::optional<int> firstBonus = FirstBonusLevel();
  const bool canGetBonusLevels = settings->freePassCanGetBonusLevels || PremiumPassActive() || !firstBonus;
  return canGetBonusLevels ? NumLevels() - 1 : std::max(*firstBonus - 2, 0);
}

int UserSeasons::GetPointsRequiredForIndex(int index) {
  const LiveOpsSeasonLevel* level = GetLevelAtIndex(index);
  return level ? level->pointsRequired : 0;
}

int UserSeasons::FindLevelIndexForPoints(int seasonPoints) {
  if (!ActiveSeason()) return 0;
  int reached = 0;
  while (reached < NumLevels() && GetPointsRequiredForIndex(reached) <= seasonPoints) ++reached;
  return reached - 1;
}

int UserSeasons::GetPointsPayoutForSongDifficultyAndGrade(
    const config::SongDifficulty* difficulty, const config::Grade* grade) const {
  if (!difficulty || !grade) return 0;
  const config::DifficultyGradeAndValue* best = nullptr;
  for (const auto& entry : settings->pointsMapping)
    if (entry.Difficulty() == difficulty && entry.Grade() && entry.Grade()->rank <= grade->rank &&
        (!best || entry.Grade()->rank > best->Grade()->rank))
      best = &entry;
  return best ? best->Value : 0;
}

model::CurrencyAmountTO* UserSeasons::TryGetSkipLevelCost() {
  return ActiveSeason() ? settings->skipLevelCost.get() : nullptr;
}

bool UserSeasons::GetCanSkipLevel(int levelIndex) {
  if (!ActiveSeason()) return false;
  int regularLevels = FirstBonusLevel() ? *FirstBonusLevel() - 1 : NumLevels();
  if (levelIndex < regularLevels - 1) return true;
  const bool isDisabled =
      PremiumPassActive()
          ? featureFlags->DisablePremiumSeasonPassLevelSkipAfterMaxContentLevel()
          : featureFlags->DisableFreeSeasonPassLevelSkipAfterMaxContentLevel();
  return !isDisabled && levelIndex < NumLevels() && PremiumPassActive();
}

bool UserSeasons::CanPremiumPassCatchupBoosterBePurchased() const {
  const auto* boosters = gameConfig->TourPassBoosterSettings.get();
  return featureFlags->TourPassBoostersEnabled() && boosters &&
         requirements->IsRequirementsMet(boosters->showRequirement.get());
}

// ---- Rewards

bool UserSeasons::HasClaimed(const Pointer& pointer) const {
  return Contains(GetClaimedListToUse(pointer.RewardType), pointer.GetLevelIdForStorage());
}

UserSeasons::LevelStatus UserSeasons::GetPassLevelStatus(const Pointer& pointer) {
  if (!pointer.GetReward()) return LevelStatus::Invalid;
  bool isLocked = pointer.RewardType == RewardType::Premium && !PremiumPassActive();
  if (isLocked || SeasonPoints() < pointer.Level()->pointsRequired) return LevelStatus::NotReached;
  return HasClaimed(pointer) ? LevelStatus::Claimed : LevelStatus::CanClaim;
}

bool UserSeasons::CanClaimReward(config::BaseRewardTemplate& reward, bool includeReplacement) const {
  return includeReplacement ? rewardSystem->FindRewardToGive(reward) != nullptr
                            : rewardSystem->HasContentToBeRewarded(reward);
}

Ptr<config::BaseRewardTemplate> UserSeasons::FindRewardToGive(const Pointer& pointer) const {
  config::BaseRewardTemplate* reward = pointer.GetReward();
  if (!reward || HasClaimed(pointer)) return reward;
  const Ptr<config::BaseRewardTemplate> given = rewardSystem->FindRewardToGive(*reward);
  return given ? given : reward;
}

std::vector<Pointer> UserSeasons::GetAllClaimableRewards() {
  std::vector<Pointer> claimable;
  for (int level = 0; level < NumLevels(); ++level) {
    for (RewardType type : {RewardType::Free, RewardType::Premium}) {
      if (type == RewardType::Premium && !PremiumPassActive()) continue;
      Pointer pointer = CreateRewardPointer(level, type);
      LevelStatus status = GetPassLevelStatus(pointer);
      if (status == LevelStatus::NotReached) return claimable;
      if (status == LevelStatus::CanClaim && CanClaimReward(*pointer.GetReward(), /*includeReplacement=*/true))
        claimable.push_back(pointer);
    }
  }
  return claimable;
}

std::optional<Pointer> UserSeasons::FindFirstUnclaimedLevel() {
  std::vector<Pointer> claimable = GetAllClaimableRewards();
  return claimable.empty() ? std::nullopt : std::optional(claimable[0]);
}

// ---- Badges, screens and analytics

RoosterQuery UserSeasons::GetPremiumPassNotSeenQuery() { return {UserRoosters::PremiumPassNotSeen}; }
RoosterQuery UserSeasons::GetNewSeasonLevelRoosterQueryFor(int levelIndex) {
  return {Concat(UserRoosters::NewSeasonPassLevel_Prefix, levelIndex)};
}
RoosterQuery UserSeasons::GetAnyNewSeasonLevelRoosterWildcardQuery() {
  return {UserRoosters::NewSeasonPassLevel_Prefix, /*OpenEnded=*/true};
}
bool UserSeasons::GetIsNewLevel(int levelIndex) const {
  return roosters->Contains(GetNewSeasonLevelRoosterQueryFor(levelIndex));
}

int UserSeasons::GetUIStateHash() {
  if (!ActiveSeason()) return std::numeric_limits<int>::min();
  int hash = int(ActiveSeason()->id) * 831 + SeasonPoints() * 9876 + int(data->claimedFreeLevels.size()) * 871321 +
             int(data->claimedPremiumLevels.size()) * 39189133;
  return PremiumPassActive() ? -hash : hash;
}

void UserSeasons::PopulateBasicSeasonAnalytics(VexorAnalyticEvent& event) {
  if (!ActiveSeason()) return;
  event.Add(AnalyticsNames::tour_season_id, ActiveSeason()->id);
  const bool isAboveLast = LevelIndex() >= NumLevels();
  if (LevelIndex() < 0 || isAboveLast)
    event.Add(AnalyticsNames::tour_level_id, isAboveLast ? -LevelIndex() : std::int32_t());
  event.Add(AnalyticsNames::tour_level, LevelIndex() + 1);
  adTotaliser->AddAdTotaliserAnalytics(event);
}

void UserSeasons::PopulateFullBalanceSeasonAnalytics(VexorAnalyticEvent& event) {
  if (!ActiveSeason()) return;
  PopulateBasicSeasonAnalytics(event);
  event.Add(AnalyticsNames::tour_days_remaining, int(ActiveSeasonTimeLeft().TotalDays()))
      .Add(AnalyticsNames::tour_premium_active, PremiumPassActive());
}

}  // namespace lumaro::logic
